import { isEnumDefinition } from '@/core/enums/registry'
import type { ImportTemplateColumn } from '../importTypes'

const choiceTypes: readonly unknown[] = ['enum', 'enumMultiple', 'modelId', 'modelIdMultiple']

/** Whether a column knows only some values, so that each value of the source must be told to be one of them. */
export const needsValueMap = ({ type }: Pick<ImportTemplateColumn, 'type'>): boolean =>
  isEnumDefinition(type) || choiceTypes.includes(type)
