/*
 * Takes the title HTML from the post's INTERVIEW field, or an empty text if there is none, and
 * cleans its inline styles for display.
 */
import { computed } from 'vue'
import { isCorvel } from '../page/userAgent'
import type { InterviewValue } from '../records'
import { parseJsonSafe } from '../text/markupText'
import { topicFields } from './screen'

const margin = /(^|[^a-z-])margin[a-z-]*\s*:[^;"'<>]*;?/gi
/**
 * Accepts &quot; as a unit, because its ampersand would otherwise end the match inside a quoted
 * font name.
 */
const fontFamily = /\bfont-family\s*:(?:[a-z ,'-]|&quot;)*;?/gi

/** Removes negative margins: they would move parts of the title out of a phone's screen. */
export function cleanInterviewTitle(html: string, dropFonts: boolean): string {
  // The character ahead of the rule, such as the attribute's opening quote, belongs to the match
  // and has to be put back.
  const title = html.replace(margin, (rule, before: string) => (/-\d/.test(rule) ? before : rule))
  return dropFonts ? title.replace(fontFamily, '') : title
}

export const interviewTitle = computed(() => {
  const field = topicFields.value.find(({ fieldType }) => fieldType === 'INTERVIEW')
  const value = field && parseJsonSafe<InterviewValue>(field.fieldValue)
  return cleanInterviewTitle(String(value?.articleTitle ?? ''), isCorvel())
})
