/*
 * Connects a form control holding a list of fields to the context that the editor's parts read.
 * The fields stay owned by the form: parts replace the whole list through setFields, and the new
 * value comes back down. Selection and drag state live in atoms instead, so a part can subscribe
 * to just what it needs and a drag doesn't touch the form's value.
 */
import { atom } from 'jotai'
import { type ReactNode, useMemo, useRef, useState } from 'react'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import type { ContractParty, SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import {
  ContractTemplateEditorContext,
  type ContractTemplateEditorContextValue,
  type FieldKind,
} from './editorContext'
import type { DraggedItem } from './fieldGeometry'

export interface ContractTemplateEditorProviderProps extends FormControlProps<SigningTemplateField[]> {
  parties: readonly ContractParty[]
  allowedFieldTypes?: readonly SigningTemplateFieldType[]
  children?: ReactNode
}

const usualFieldTypes: readonly SigningTemplateFieldType[] = ['Signature', 'TextInput']
/**
 * One shared array, because a new one at each render would change the memoized context value each
 * time while the form has no value.
 */
const noFields: readonly SigningTemplateField[] = []

function createEditorAtoms(): ContractTemplateEditorContextValue['atoms'] {
  const selectedFieldKey = atom<string | null>(null)
  selectedFieldKey.debugLabel = `ContractTemplateEditorContext.selectedFieldKey.${crypto.randomUUID()}`
  return {
    selectedFieldKey,
    draggedKind: atom<FieldKind | null>(null),
    draggedItem: atom<DraggedItem | null>(null),
  }
}

/** Holds what the parts of a template editor share; the fields are the value of a form's field. */
export function ContractTemplateEditorProvider({
  parties,
  allowedFieldTypes = usualFieldTypes,
  children,
  ...control
}: ContractTemplateEditorProviderProps) {
  const { value, onChange: setFields } = useFormControl<SigningTemplateField[]>(control)
  const fields = value ?? noFields
  // The function is passed, not called, so the atoms are made once per provider. Two editors on
  // one page keep separate selections and drags.
  const [atoms] = useState(createEditorAtoms)
  const viewer = useRef<HTMLDivElement>(null)
  // The viewer ref is absent from the dependencies because useRef returns the same object at every
  // render.
  const editor = useMemo(
    () => ({ parties, allowedFieldTypes, fields, setFields, atoms, viewer }),
    [parties, allowedFieldTypes, fields, setFields, atoms],
  )
  return <ContractTemplateEditorContext value={editor}>{children}</ContractTemplateEditorContext>
}
