/** The mini-program packages. The messenger's runtime reads their ids from the descriptors. */
export const packages = {
  detail: { appId: 'S008848' },
  index: { appId: 'S008846' },
  space: { appId: 'S008849' },
  admin: { appId: 'S008850' },
  /** All pages, in English. The English site serves this package under /h5/index/. */
  qelvorPeople: { appId: 'S008851' },
} as const

export type BuiltPackage = keyof typeof packages

export const descriptor = (name: BuiltPackage, versionName: string) => ({
  indexURL: `h5://${packages[name].appId}/pexa.html`,
  appId: packages[name].appId,
  minSdkVersionName: '2.13.0',
  versionName,
  pexcodeType: '2',
})
