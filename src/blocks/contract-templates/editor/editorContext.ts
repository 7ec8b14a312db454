import type { PrimitiveAtom } from 'jotai'
import { createContext, type RefObject, useContext } from 'react'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import type { ContractParty, SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import type { DraggedItem } from './fieldGeometry'

/** What a new field is made of. */
export type FieldKind = Pick<SigningTemplateField, 'type' | 'party'>

export interface ContractTemplateEditorContextValue {
  parties: readonly ContractParty[]
  allowedFieldTypes: readonly SigningTemplateFieldType[]
  fields: readonly SigningTemplateField[]
  setFields: (fields: SigningTemplateField[]) => void
  atoms: {
    selectedFieldKey: PrimitiveAtom<string | null>
    /** The kind of field that is on its way to a page. */
    draggedKind: PrimitiveAtom<FieldKind | null>
    draggedItem: PrimitiveAtom<DraggedItem | null>
  }
  /** The element in which the pages scroll. */
  viewer: RefObject<HTMLDivElement | null>
}

export const ContractTemplateEditorContext = createContext<ContractTemplateEditorContextValue | null>(null)

export function useContractTemplateEditor(): ContractTemplateEditorContextValue {
  const editor = useContext(ContractTemplateEditorContext)
  if (!editor) throw new Error('There is no contract template editor around this component')
  return editor
}
