import type { PostAttachment } from '../../core/records'

/** Query value for the preview page. The name is encoded, because `btoa` fails on Chinese text. */
export const attachPreviewQuery = (
  { id, fileName }: Pick<PostAttachment, 'id' | 'fileName'>,
  watermark?: number,
): string =>
  window.btoa(JSON.stringify({ attachId: id, attachName: encodeURIComponent(fileName), watermark }))
