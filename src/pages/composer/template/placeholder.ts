/** The services send some placeholders as HTML paragraphs. Three lines fit into the field. */
export const readPlaceholder = (hint = ''): string =>
  hint.replace(/<p>/g, '').split('</p>').slice(0, 3).join('\n').trim()
