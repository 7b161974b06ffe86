import { ref } from 'vue'
import { onBusVideo, type VideoMessage } from '../../core/host/appBus'

/** Upload state of each picked video. The community app uploads them and reports the progress. */
export const busVideoList = ref<VideoMessage[]>([])

export const listenVideoBus = () =>
  onBusVideo((video) => {
    if (!video || typeof video !== 'object') return
    const index = busVideoList.value.findIndex(({ id }) => id === video.id)
    if (index < 0) busVideoList.value.push(video)
    else busVideoList.value[index] = video
  })
