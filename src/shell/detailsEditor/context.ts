import { createContext, useContext } from 'react'
import type { ButtonProps } from '@/ui/buttons/Button'
import type { FormApi } from '@/ui/forms/engine/form'
import type { DetailsSection, SectionGroups } from './sections'

export interface DetailsEditorSettings {
  /** Shared by all sections of the form. */
  form?: FormApi
  /** Of the submit button. */
  submit?: ButtonProps
  /** Submitting is offered once every section of the form has been seen. */
  trackSeenFormSectionIds: boolean
}

export interface DetailsEditorValue extends DetailsEditorSettings {
  sections: readonly DetailsSection[]
  groups: SectionGroups
  activeSection: DetailsSection | undefined
  setActiveSectionId: (id: string) => void
  seenFormSectionIds: readonly string[]
  setSeenFormSectionIds: (update: (seen: readonly string[]) => readonly string[]) => void
}

export const DetailsEditorContext = createContext<DetailsEditorValue | null>(null)

/** The editor around a component; null outside one. */
export const useDetailsEditor = (): DetailsEditorValue | null => useContext(DetailsEditorContext)
