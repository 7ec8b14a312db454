import { type ReactNode, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { DetailsEditorContext, type DetailsEditorSettings } from './context'
import { collectDetailsEditorSections, groupSections, orderSections } from './sections'

export interface DetailsEditorProviderProps extends Partial<DetailsEditorSettings> {
  /** Where the sections stand. */
  sectionChildren: ReactNode
  initiallySeenFormSectionIds?: readonly string[]
  children: ReactNode
}

const noIds: readonly string[] = []

/** Holds the sections of an editor, and which of them is open: the address names it. */
export function DetailsEditorProvider({
  sectionChildren,
  form,
  submit,
  initiallySeenFormSectionIds = noIds,
  trackSeenFormSectionIds = false,
  children,
}: DetailsEditorProviderProps) {
  const { word } = useI18n()
  const [activeId, setActiveSectionId] = useQueryParam({ name: 'sectie' })
  const [seenFormSectionIds, setSeenFormSectionIds] = useState(initiallySeenFormSectionIds)
  // the sections hold what their page draws in them, so they are as new as the page itself
  const sections = orderSections(collectDetailsEditorSections(sectionChildren, word))
  return (
    <DetailsEditorContext
      value={{
        form,
        submit,
        sections,
        groups: groupSections(sections),
        activeSection: sections.find(({ id }) => id === activeId) ?? sections[0],
        setActiveSectionId,
        seenFormSectionIds,
        setSeenFormSectionIds,
        trackSeenFormSectionIds,
      }}
    >
      {children}
    </DetailsEditorContext>
  )
}
