/** The services write some hints in paragraphs; three lines of them have room. */
export const readPlaceholder = (hint = ''): string =>
  hint.replace(/<p>/g, '').split('</p>').slice(0, 3).join('\n').trim()
