// Data that the community's services send and expect, with the services' own names and spellings.
// Any field of a response may be missing: treat it as empty, 0 or false. Fields with "?" are often
// missing.
// Fields that this client adds to the data are declared where they are used.

export type * from './activities'
export type * from './basics'
export type * from './comments'
export type * from './deletion'
export type * from './lists'
export type * from './masks'
export type * from './media'
export type * from './moderation'
export type * from './monitoring'
export type * from './post'
export type * from './reviewStatus'
export type * from './search'
export type * from './space'
export type * from './user'
export type * from './writing'
