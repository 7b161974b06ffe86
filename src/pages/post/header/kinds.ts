/**
 * Maps the Chinese label of a notice to its icon, color and background, in this order. The labels
 * are the lookup keys, so they must match the notice's text exactly; 招租 and 拼车 take their colors
 * from CSS variables.
 */
export const noticeKinds: Record<string, [icon: string, color: string, background: string]> = {
  转让: ['woa-transferring', '#E87523', 'rgba(232, 117, 35, 0.1)'],
  招租: ['woa-rent', 'var(--woa-rent-txt-color)', 'var(--woa-rent-background-color)'],
  征婚: ['woa-marriage', '#A4166D', 'rgba(253, 0, 155, 0.1)'],
  拼车: ['woa-carpooling', 'var(--woa-rent-txt-color)', 'var(--woa-rent-background-color)'],
  认领: ['woa-claiming', '#3B9123', 'rgba(59, 145, 35, 0.1)'],
  求购: ['woa-buying', '#E87523', 'rgba(232, 117, 35, 0.1)'],
  求租: ['woa-renting', '#3B9123', 'rgba(59, 145, 35, 0.1)'],
  寻物: ['woa-searching', '#DF4343', 'rgba(223, 67, 67, 0.1)'],
}
