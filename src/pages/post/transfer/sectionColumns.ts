/*
 * Turns transfer sections into nested options, with the categories of a section as its children.
 */
import type { TransferSection } from '../../../core/records'
import { text } from '../../../locales'

/**
 * The children start with an option of empty value, labelled only if `isPostTagRequired` is
 * exactly 0; a missing flag leaves it blank.
 */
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
