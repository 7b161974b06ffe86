import type { PostAttachment } from '../../core/records'

/** What the preview page reads from its address: the name is encoded, so the text is plain ASCII. */
export const attachPreviewQuery = (
  { id, fileName }: Pick<PostAttachment, 'id' | 'fileName'>,
  watermark?: number,
): string =>
  window.btoa(JSON.stringify({ attachId: id, attachName: encodeURIComponent(fileName), watermark }))
