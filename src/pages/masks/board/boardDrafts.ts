/** One text for each board and each entry, until it has been sent. */
export const boardDrafts = new Map<string, string>()
