/*
 * Shows the fields for communication preferences, depending on what the surrounding form holds at
 * that moment. Without a selected channel, or for a target group that has no such preferences, it
 * renders nothing. Otherwise there is a toggle, and a title and description follow once it is on.
 * The section keeps no state of its own: it finds its values by field name, so it has to be
 * rendered inside the message configuration form.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { MessageConfiguration } from '@/domain/records/templates'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { RichTextInput } from '@/ui/richText/RichTextInput'
import { hasCommunicationPreferences } from './messageConfiguration'

interface CommunicationPreferenceSectionProps {
  targetGroup: MessageConfiguration['target_group']
}

/** Whether recipients choose their own channels, and what they read where they do. */
export function CommunicationPreferenceSection({ targetGroup }: CommunicationPreferenceSectionProps) {
  const { t } = useI18n('settings.message-configuration.form')
  // While the form has no channels value the comparison is undefined > 0, which is false, so the
  // section stays away just as it does for an empty list.
  const hasChannels = useFormData<unknown[]>('channels')?.length > 0
  const isEnabled = useFormData<boolean>('enable_communication_preference')
  // This return has to stay below the hooks, since React needs them to run in the same order on
  // every render.
  if (!hasChannels || !hasCommunicationPreferences(targetGroup)) return null
  const choiceLabel = t('enable-communication-preference')
  return (
    <FormSection
      collapsible
      title={t('sections.communication-preference')}
      icon={modelIcons.communicationPreference.icon}
    >
      <FormField name="enable_communication_preference" label={choiceLabel} hideLabel>
        <Toggle label={choiceLabel} />
      </FormField>
      {isEnabled && (
        <>
          <TranslatableField name="communication_preference_title">
            <TextInput />
          </TranslatableField>
          <TranslatableField name="communication_preference_description" optional>
            <RichTextInput />
          </TranslatableField>
        </>
      )}
    </FormSection>
  )
}
