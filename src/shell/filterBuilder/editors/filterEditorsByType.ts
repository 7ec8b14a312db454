/*
 * Links the type of a filter field to the component that edits its conditions, all through the
 * same props. Text and Number share an editor, which tells them apart by the type of the option.
 */
import type { ComponentType } from 'react'
import type { FilterType } from '@/core/filter/query'
import { DateFilterEditor } from './DateFilterEditor'
import { GeoDistanceFilterEditor } from './GeoDistanceFilterEditor'
import { ArrayFilterEditor, ModelIdFilterEditor } from './ListFilterEditors'
import { TextNumberFilterEditor } from './TextNumberFilterEditor'
import type { ValueEditorProps } from './valueEditor'
import { BooleanFilterEditor, ContractFilterEditor, DocumentFilterEditor } from './YesNoFilterEditor'

/**
 * The keys are optional: a lookup can give undefined, which its caller has to handle.
 */
export const filterEditorsByType: { readonly [type in FilterType]?: ComponentType<ValueEditorProps> } = {
  Text: TextNumberFilterEditor,
  Number: TextNumberFilterEditor,
  Date: DateFilterEditor,
  Array: ArrayFilterEditor,
  ModelId: ModelIdFilterEditor,
  Boolean: BooleanFilterEditor,
  Document: DocumentFilterEditor,
  Contract: ContractFilterEditor,
  GeoDistance: GeoDistanceFilterEditor,
}
