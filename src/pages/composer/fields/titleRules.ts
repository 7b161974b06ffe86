import type { CheckMessages } from '../types'

/** Returns the text after a "#" that no second "#" has closed yet. */
export function findOpenTopic(title: string): string | undefined {
  const parts = title.split('#')
  return parts.length % 2 === 0 ? parts[parts.length - 1] : undefined
}

/** Replaces the last occurrence, because earlier hashtags can contain the same text. */
export function putTopic(title: string, keyword: string, name: string): string {
  const index = title.lastIndexOf(`#${keyword}`)
  if (index < 0) return title
  return `${title.slice(0, index)}#${name}#${title.slice(index + 1 + keyword.length)}`
}

const isTopicsOnly = (title: string): boolean =>
  title.includes('#') && !title.replace(/\s/g, '').replace(/#.*?#/g, '')

export function titleProblem(
  title: string,
  maxLength: number,
): { slot: keyof CheckMessages; message: string } | undefined {
  if (!title.trim()) return { slot: 'toast', message: '标题不能为空' }
  if (isTopicsOnly(title)) {
    return { slot: 'toast_2', message: '标题中必须包含除话题名称外的其他内容，请修改' }
  }
  return title.length > maxLength
    ? { slot: 'toast_2', message: `标题最多输入${maxLength}字` }
    : undefined
}
