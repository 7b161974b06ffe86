/*
 * Reduces the content of a comment or reply to its words and copies these.
 */
import { copyWithToast } from '../../../components/copyWithToast'
import { contentWords } from '../../../core/text/contentWords'
import type { CommentOrReply } from './menuState'

export const copyCommentText = ({ content }: CommentOrReply): Promise<void> =>
  copyWithToast(contentWords(content))
