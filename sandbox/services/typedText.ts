// The client's editor sends two line feeds for a new paragraph and one for a break within it. Readers
// show the one kind of text as HTML, where a line feed means nothing, the other as it stands.

/** For posts, comments and replies. */
export const typedHtml = (text: string): string => text.replace(/\n\n?/g, '<br>')

/** For message boards and the introductions of videos. */
export const typedLines = (text: string): string => text.replace(/\n\n/g, '\n')
