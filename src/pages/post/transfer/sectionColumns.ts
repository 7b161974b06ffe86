import type { TransferSection } from '../../../core/records'
import { text } from '../../../locales'

/** Each section with its categories; the first row stands for a post without one. */
export const toColumns = (sections: TransferSection[]) =>
  sections.map(({ id = '', sectionName = '', isPostTagRequired, categoryList }) => ({
    value: id,
    text: sectionName,
    children: [
      { value: '', text: isPostTagRequired === 0 ? text('detail.noCategory') : '' },
      ...(categoryList ?? []).map((category) => ({
        value: category.id ?? '',
        text: category.categoryName ?? '',
      })),
    ],
  }))
