/** The ids of each package as a mini-program: one for each environment, such as production. */
const ids: Record<string, string[]> = {
  index: ['S008846', '511758532454376', 'S007913', '401752457907892', '941758529572128'],
  detail: ['S008848', '971758532510652', 'S007915', '991748347056728', '381758531732305'],
  space: ['S008849', '071758532766496', 'S007940', '251752458451190', '491758531987944'],
  admin: ['S008850', '731758532571388', '691758247363820', '931752458321831', '761758531842793'],
  qelvorPeople: ['S008851', '501758532940928', 'S007938', '131758531642359'],
}

export const packageOf = (zqId: string): string | undefined =>
  Object.keys(ids).find((name) => ids[name].includes(zqId))
