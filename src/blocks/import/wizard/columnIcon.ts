import { getAttributeTypeIcon } from '@/core/enums/attributes'
import type { IconName } from '@/ui/icons/iconNames'
import type { SelectOption } from '@/ui/select/option'
import type { ResolvedImportColumn } from '../importTypes'

/** The icon of what a column holds. */
export const getColumnIcon = ({ type }: Pick<ResolvedImportColumn, 'type'>): IconName =>
  getAttributeTypeIcon(type) ?? 'question-circle'

/** A column of the template as a choice. */
export const toColumnOption = (column: ResolvedImportColumn): SelectOption => ({
  value: column.name,
  label: column.label,
  icon: getColumnIcon(column),
  color: column.isRequired ? 'attention' : 'primary',
})
