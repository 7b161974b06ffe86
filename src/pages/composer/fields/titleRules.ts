import type { CheckMessages } from '../types'

/** The letters behind a "#" that no second one has closed yet. */
export function findOpenTopic(title: string): string | undefined {
  const parts = title.split('#')
  return parts.length % 2 === 0 ? parts[parts.length - 1] : undefined
}

/** The open topic is the last one; the same letters may stand in others before it. */
export function putTopic(title: string, keyword: string, name: string): string {
  const place = title.lastIndexOf(`#${keyword}`)
  if (place < 0) return title
  return `${title.slice(0, place)}#${name}#${title.slice(place + 1 + keyword.length)}`
}

const isTopicsOnly = (title: string): boolean =>
  title.includes('#') && !title.replace(/\s/g, '').replace(/#.*?#/g, '')

export function titleProblem(
  title: string,
  most: number,
): { slot: keyof CheckMessages; message: string } | undefined {
  if (!title.trim()) return { slot: 'toast', message: '标题不能为空' }
  if (isTopicsOnly(title)) {
    return { slot: 'toast_2', message: '标题中必须包含除话题名称外的其他内容，请修改' }
  }
  return title.length > most ? { slot: 'toast_2', message: `标题最多输入${most}字` } : undefined
}
