// The client's editor sends two line feeds for a new paragraph, and one for a line break in it.

/** For posts, comments and replies: pages show them as HTML. */
export const typedHtml = (text: string): string => text.replace(/\n\n?/g, '<br>')

/** For message boards and introductions of videos: pages show them as plain text. */
export const typedLines = (text: string): string => text.replace(/\n\n/g, '\n')
