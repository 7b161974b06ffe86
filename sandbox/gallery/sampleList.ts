/*
 * Makes sample list entries and a paged service that delivers them like a server would. Entries
 * are computed from their index alone, so the same page has the same content each time it is
 * requested.
 */
import type { Page } from '../../src/components/usePagedList'
import type { ResponseEnvelope } from '../../src/core/requests/types'

export interface Sample {
  id: string
  author: string
  title: string
  summary: string
  count: number
}

const titles = [
  '食堂新开了一个窗口，番茄牛腩值得一试',
  '周末骑行去湖边，路线和照片都在这里',
  '请教一下：搬到新园区之后，班车怎么坐最方便？',
  '读完一本关于睡眠的书，说说我的改变',
  '羽毛球队招新，水平不限，每周三晚上见',
]
const words =
  '昨天和同事一起去看了看，人比想象中少，环境很安静。如果你也想去，建议提前半小时出发，路上可以顺便买杯咖啡。'

/**
 * For index 5 the title is "6. " with the first title, the text is repeated 3 times and cut to 65
 * characters, and the count is 655. Multiples of 4 repeat the text 0 times, which gives entries
 * with an empty summary.
 */
export function sample(index: number): Sample {
  return {
    id: String(index),
    author: ['林小满', '周知行', '许青禾'][index % 3],
    title: `${index + 1}. ${titles[index % titles.length]}`,
    summary: words.repeat((index * 7) % 4).slice(0, 20 + ((index * 37) % 140)),
    count: (index * 131) % 900,
  }
}

const PAGE = 20

export function sampleService(total: number, settings: { fails: boolean; delay: number }) {
  return async (from: number | null): Promise<ResponseEnvelope<Page<Sample, number>>> => {
    await new Promise((resolve) => setTimeout(resolve, settings.delay))
    // Read on every call, so a change to `settings` affects the next request of an existing
    // service.
    if (settings.fails) return { status: '500' }
    const start = from ?? 0
    // With a total of 45, the pages hold 20, 20 and 5 entries, and `next` is 20, 40 and then null,
    // which ends the list.
    const end = Math.min(start + PAGE, total)
    const items = Array.from({ length: end - start }, (_, i) => sample(start + i))
    return { status: '0', data: { items, next: end < total ? end : null } }
  }
}
