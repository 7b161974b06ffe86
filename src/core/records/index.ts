// Records of the community services, in their own field names and spellings.
// Any field of a response may be missing: treat it as empty, 0 or false. Fields with "?" are often
// missing.
// Fields that only the client adds to a record are not listed.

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
