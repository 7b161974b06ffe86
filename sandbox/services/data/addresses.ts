/** Origin of URLs in stored records. Responses contain the sandbox's origin, so that links work. */
export const HOME = 'https://people.qelvor.example'

export const postUrl = (id: string) => `${HOME}/h5/detail/new.html#/index?uuid=${id}`
export const oldPostUrl = (id: string) => `${HOME}/next/detail/#/index?uuid=${id}`
export const postRedirect = (id: string) => `${HOME}/qzapi/user/v1/posts/redirect?uuid=${id}`
export const maskUrl = (id: string) => `${HOME}/h5/space/new.html#/mask?maskId=${id}`
export const topicUrl = (id: string) => `${HOME}/h5/index/new.html#/topic?id=${id}`
export const groupUrl = (id: string) => `${HOME}/h5/index/new.html#/group?id=${id}`
export const subjectUrl = (id: string) => `${HOME}/h5/index/new.html#/subject?id=${id}`

/** URL of a generated picture. `name` determines what it shows: see `../pictures`. */
export const pictureUrl = (name: string, width: number, height: number, extension = 'jpg') =>
  `/qzmedia/tinyimage/${name}_${width}x${height}.${extension}`
