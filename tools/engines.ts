/** The oldest supported web views. Builds convert newer syntax for them. */
export const engines = ['chrome74', 'ios13']
