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
  const following = formSections[formSections.indexOf(section) + 1]
  const unseen = trackSeenFormSectionIds
    ? formSections.filter(({ id }) => id !== section.id && !seenFormSectionIds.includes(id))
    : []
  // who chose the last section from the menu still has to see those that were passed over
  const next = following ?? unseen[0]
  return (
    <FormFooter padding={[2, 0]} doNotShowErrorModal>
      {next && (
        <Button
          size="large"
          icon={following ? 'arrow-down' : 'arrow-up'}
          label={word('on-to-x', { title: next.title })}
          onClick={() => setActiveSectionId(next.id)}
        />
      )}
      {unseen.length === 0 && <SubmitButton size="large" plain={Boolean(next)} {...submit} />}
    </FormFooter>
  )
}
