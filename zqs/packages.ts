/** The mini-program packages and what the messenger's runtime reads in their descriptors. */
export const packages = {
  detail: { appId: 'S008848' },
  index: { appId: 'S008846' },
  space: { appId: 'S008849' },
  admin: { appId: 'S008850' },
  /** The whole program in English; the English origin serves it under /h5/index/. */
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
