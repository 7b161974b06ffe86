import { ref } from 'vue'
import { onBusVideo, type VideoMessage } from '../../core/host/appBus'

/** Uploads of picked videos, which the community app does itself: one record per video. */
export const busVideoList = ref<VideoMessage[]>([])

export const listenVideoBus = () =>
  onBusVideo((video) => {
    if (!video || typeof video !== 'object') return
    const place = busVideoList.value.findIndex(({ id }) => id === video.id)
    if (place < 0) busVideoList.value.push(video)
    else busVideoList.value[place] = video
  })
