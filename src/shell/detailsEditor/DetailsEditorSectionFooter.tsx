import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { FormFooter } from '@/ui/forms/FormFooter'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { useDetailsEditor } from './context'
import { type DetailsSection, formGroup } from './sections'

/** Leads on from one section of the form to the next, and at last to its submit. */
export function DetailsEditorSectionFooter({ section }: { section: DetailsSection }) {
  const editor = useDetailsEditor()
  const word = useBundleTranslator('words')
  if (editor?.activeSection?.id !== section.id) return null
  const { groups, submit, setActiveSectionId, seenFormSectionIds, trackSeenFormSectionIds } = editor
  const formSections = groups[formGroup] ?? []
  const next = formSections[formSections.indexOf(section) + 1]
  const areAllSeen =
    !trackSeenFormSectionIds || formSections.every(({ id }) => seenFormSectionIds.includes(id))
  return (
    <FormFooter padding={[2, 0]} doNotShowErrorModal>
      {next && (
        <Button
          size="large"
          icon="arrow-down"
          label={word('on-to-x', { title: next.title })}
          onClick={() => setActiveSectionId(next.id)}
        />
      )}
      {areAllSeen && <SubmitButton size="large" plain={Boolean(next)} {...submit} />}
    </FormFooter>
  )
}
