const references: Record<string, string> = { amp: '&', gt: '>', lt: '<', quot: '"', nbsp: ' ' }

/** In one go: what was written as "&amp;lt;" has to read "&lt;". */
export const decodeText = (text = ''): string =>
  text.replace(/&(amp|gt|lt|quot|nbsp);/g, (_, name: string) => references[name])

/** Reported content as words: media in it are left out. */
export const plainContent = (markup = ''): string =>
  decodeText(
    markup
      .replace(/\[(?:img::::|::::video|emoji:)[^\]]*\]/g, '')
      .replace(/\[at::::maskName=(.+?)::::maskId=\d+::::\]/g, '@$1')
      .replace(/<[^>]*>/g, ' '),
  ).trim()
