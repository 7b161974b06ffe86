/*
 * Passes the page's sound commands to the app's player. To start a sound, the attachment is looked
 * up in the loaded comments and the post, since the player also wants its name, size, extension
 * and a link back to where it belongs. Afterwards the same command goes out on the bus, which
 * tells the page's own listeners the new state.
 */
import type { AppAudioEvent } from '../content/player/appAudio'
import { dispatchBusMessage } from '../core/host/appBus'
import { appendQuery } from '../core/page/url'
import { allCommentList, floorComment, topic, topicUuid } from '../core/post'
import type { Id, PostAttachment } from '../core/records'
import { appBridge } from './bridge/appBridge'

interface Sound extends AppAudioEvent {
  name?: string
  duration?: number
  postId?: Id
}

interface FoundFile {
  file?: PostAttachment
  /** Missing if the file belongs to the post itself. */
  commentId?: Id
}

/**
 * Searches the floor comment, then the list, each with its replies, and the post last. A file in a
 * reply yields the id of the comment above it, not of the reply.
 */
function findFile(id?: Id): FoundFile {
  // Compared as text, because an id can be a number on one side and a string on the other.
  const isIt = (file: PostAttachment) => String(file.id) === String(id)
  const comments = [...(floorComment.value ? [floorComment.value] : []), ...allCommentList.value]
  for (const comment of comments) {
    const replies = 'commentReplyList' in comment ? comment.commentReplyList : undefined
    for (const owner of [comment, ...(replies?.top ?? []), ...(replies?.list ?? [])]) {
      const file = (owner.attachmetList ?? owner.attachmentList)?.find(isIt)
      if (file) return { file, commentId: comment.commentId }
    }
  }
  return { file: topic.value?.attachments?.find(isIt) }
}

function start({ attachmentId, url, download, isHide, ...sound }: Sound): void {
  const { file, commentId } = findFile(attachmentId)
  const name = sound.name ?? file?.fileName ?? document.title
  // Takes what follows the last dot: 'Song.live.MP3' gives 'MP3', lowercased below. A name without
  // a dot gives ''.
  const [, extension = ''] = /\.([^.]*)$/.exec(file?.fileName ?? '') ?? []
  const postUrl = topic.value?.shareUrl || window.location.href
  appBridge.playMusicOrAudio({
    type: attachmentId ? 'playMusic' : 'playAudio',
    tid: sound.postId ?? topicUuid.value,
    title: name,
    attachId: attachmentId,
    url: appendQuery(postUrl, commentId ? { commentId } : { needScroll: 0 }),
    download,
    duration: sound.duration,
    voiceUrl: url,
    playing: 1,
    size: Number(file?.fileSize) || 0,
    isHide: Boolean(isHide || Number(topic.value?.isHide)),
    extension: extension.toLowerCase(),
  })
}

/**
 * The app doesn't confirm the command, so the page assumes success until the app next reports the
 * state of its player.
 */
export function playSound(sound: Sound): void {
  if (!sound.status) return
  // Opens the player's full view only. Playback doesn't change, so nothing goes out on the bus.
  if (sound.isFull) {
    appBridge.playMusicOrAudio({ type: 'detail' })
    return
  }
  if (sound.status === 'play') start(sound)
  else appBridge.playMusicOrAudio({ type: 'pause' })
  dispatchBusMessage({ key: 'audio', value: sound })
}
