/** Phones keep the web views of some years ago; the build lowers syntax for these. */
export const engines = ['chrome74', 'ios13']
