/**
 * Finds the code under which a page view is counted, using one fixed table. An entry is a single
 * code or a nested table keyed by an id, where `other` covers the ids that are not listed.
 * `findPageCode` returns undefined if there is no code, and the caller then has no page view to
 * send. Newspaper paths go through `newspaperPath` first, which maps unknown ones to a path that
 * the table contains.
 */
type PageCode = string | Record<string, string>

/**
 * The analytics service identifies pages by these codes. Some paths have one for each section
 * (`/list`, `/detail`), or for each `module` (`/user`) or `pageType` (`/newpaper/…`) of the URL.
 */
const pageViewCodes: Record<string, PageCode> = {
  '/home': 'P22D673DD3A3104',
  '/list': {
    '713534611705233409': 'P26AB7BC1121373',
    '713534611705233414': 'P5A3DFA1D0180CF',
    '713534611705233408': 'P47DF82CBB3E855',
    '913856830484717568': 'P47DF843960CE87',
    other: 'P18DE6D026B2665',
  },
  '/detail': {
    '713534611705233409': 'P18DE7F37212FCB',
    '713534611705233414': 'P844B00BA53232A',
    '713534611705233408': 'P944111BBC4D91B',
    '913856830484717568': 'P35B6B11C3902CC',
    other: 'P944115C0617BCE',
  },
  '/hot': 'PAF0FCDB01476A1',
  '/edit': 'P86C16B30D29702',
  '/replyedit': 'P5CF56D76271A1B',
  '/video': 'P9440FDCA08D8BA',
  '/gallery': 'P35B69CE382C604',
  '/newpost': 'P47DF964918E7FF',
  '/groups': 'P5A3E83B2739633',
  '/group': 'P5A3E85950B2642',
  '/manageGroups': 'P35B6B97808B2D1',
  '/hotComments': 'P18415FBCFA9AAD',
  '/subject': 'P26ABA8D9227CA0',
  '/subject/mng': 'P844B157E5891BB',
  '/topiclist': 'P26ABB067268550',
  '/topic': 'P47DFB7E4A93460',
  '/managetopic': 'P35B6CCCC7B2624',
  '/user': {
    home: 'P4F2768F6E15AEB',
    message: 'P884BBAA91D2EF5',
    collect: 'P6E332FAEA1719A',
    follow: 'P4F284A7F731ED7',
    maskmng: 'P884BC1BA96E196',
    orgmng: 'P884BC1BA96E196',
  },
  '/mask': 'P5D02A887D53A71',
  '/space': 'P26ABBF816924AB',
  '/search': 'P91216513F3DC41',
  '/newpaper/channel': {
    1: 'P844B31B4828B40',
    2: 'P5A3EAE4F0C3271',
    4: 'P9099C823162324',
  },
  '/newpaper/periodicals': {
    1: 'P5A3E4465EF85C9',
    2: 'P5A3E46C5F46987',
    4: 'P4E9CA27994B098',
  },
  '/newpaper/dir': 'P35B6E2D7EA7FE7',
  '/newpaper/add': 'P184188CE0F96EC',
  '/newpaper/list': 'P94414897B9368E',
  '/newpaper/newsbookstypelist': 'P47DFD426506016',
  '/newpaper/newsBookCateInfo': 'P35B6E90D0E262F',
  '/newpaper': 'P26ABD3368EBC51',
  '/birthday': 'P540E1F7F422492',
}

/**
 * Paths and ids can come from the URL. Checking own properties keeps a key such as `constructor`
 * from finding something inherited from `Object.prototype`.
 */
const hasOwn = (table: object, key: string) => Object.prototype.hasOwnProperty.call(table, key)

/**
 * `/list` with id `5` is not listed and gets the code of `other`. `/user` with `privilege` gives
 * undefined, because that table has no `other`. For a path with a single code, the id is ignored.
 */
export function findPageCode(path: string, id?: string): string | undefined {
  if (!hasOwn(pageViewCodes, path)) return undefined
  const entry = pageViewCodes[path]
  if (typeof entry === 'string') return entry
  // An empty id does not fall back to `other`: `/list` without an id has no code.
  if (!id) return undefined
  return hasOwn(entry, id) ? entry[id] : entry.other
}

/**
 * `/newpaper/dir` is in the table and stays as it is, while `/newpaper/any` becomes `/newpaper`.
 */
export const newspaperPath = (path: string): string =>
  path.startsWith('/newpaper/') && hasOwn(pageViewCodes, path) ? path : '/newpaper'
