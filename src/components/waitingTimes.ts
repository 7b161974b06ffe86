/** Milliseconds of loading or sending after which the page asks for patience. */
export const ASK_FOR_PATIENCE = 4000
/** Milliseconds after which a page or list says that loading has failed. */
export const GIVE_UP_LOADING = 7000
