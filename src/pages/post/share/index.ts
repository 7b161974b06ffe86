export { loadShareCount, shareCount } from './shareCount'
export { normalizeShareData } from './shareData'
export { openSharePopup, setupOstrelShare, sharePost } from './sharePost'
