export { loadShareCount, shareCount } from './shareCount'
export { normalizeShareData, toHostShare } from './shareData'
export { loadShareInfo, openSharePopup, setupOstrelShare, sharePost } from './sharePost'
