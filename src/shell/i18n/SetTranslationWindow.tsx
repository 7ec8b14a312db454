/*
 * Shows a form with one field to fill in, the translation, and sends it to the platform together
 * with the locale, bundle and path that say where it belongs. Only when the platform has accepted
 * it does the window close and pass the text to onSaved, so a failed save leaves the input in
 * place.
 */
import { useContext } from 'react'
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { I18nContext, type MissingNode } from '@/core/i18n/context'
import { useLocale } from '@/core/i18n/locale'
import { localeKeys } from '@/core/i18n/translationValue'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

/**
 * The minimum of 1 stops an empty translation before a request is made.
 */
const translationSchema = z.object({
  locale: z.enum(localeKeys),
  bundle: z.string(),
  path: z.string(),
  translation: z.string().min(1),
})

const title = 'Vertaling instellen'

/** Lets a member of staff fill in a text that is missing in the current language. */
export function SetTranslationWindow({ bundle, path, onSaved }: MissingNode) {
  const { locale } = useLocale()
  const { showSaveMissingNodeModal } = useContext(I18nContext)
  // The window has no open state of its own: it exists while a missing node is set, so clearing
  // that node removes it.
  const close = () => showSaveMissingNodeModal(null)
  const save = useServerAction({
    action: 'i18n/save_translation',
    // The text comes from the submitted data, not from the answer.
    onSuccess(_, { translation }) {
      close()
      onSaved(translation)
    },
  })
  // The platform wants the path from the root of the bundle: prefix pages and path title become
  // pages.title in staff. The node itself keeps the short path, as fillIn adds the prefix again.
  const form = useForm<z.infer<typeof translationSchema>>({
    initialData: {
      locale,
      bundle: bundle.name,
      path: bundle.prefix ? `${bundle.prefix}.${path}` : path,
      translation: '',
    },
    validation: translationSchema,
    onSubmit: save,
  })
  return (
    <Modal onClose={close}>
      <Window size="md" title={title}>
        <Form form={form}>
          <FormSection transparent>
            {(['locale', 'bundle', 'path'] as const).map((name) => (
              <FormField key={name} name={name}>
                <TextInput readOnly />
              </FormField>
            ))}
            <FormField name="translation" autoFocus>
              <TextArea />
            </FormField>
          </FormSection>
          <FormActions submit={{ label: title, icon: 'text-size' }} />
        </Form>
      </Window>
    </Modal>
  )
}
