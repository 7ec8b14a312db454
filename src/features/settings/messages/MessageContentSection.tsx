/*
 * Shows an editor for each text that the chosen channels and the inbox setting call for. The
 * form's channels and hide_from_inbox go into listNeededTemplates, and each template that comes
 * back is matched by name with its editor settings. The locale section around them repeats the
 * editors per language. A change of channels in the form thus adds or removes editors at once.
 */
import type { Extensions } from '@tiptap/core'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { CommunicationChannel } from '@/domain/enums/communication'
import type { MessageConfiguration } from '@/domain/records/templates'
import { useFormData } from '@/ui/forms/useFormData'
import { CallToActionNode } from './editor/CallToActionNode'
import { DataFieldNode } from './editor/DataFieldNode'
import { TemplateEditorLayout } from './editor/TemplateEditorLayout'
import { TemplateField, type TemplateFieldProps } from './editor/TemplateField'
import { WidgetNode } from './editor/WidgetNode'
import { LocaleTabsSection } from './LocaleTabsSection'
import { listNeededTemplates } from './messageConfiguration'

/**
 * The shared layout gets the complete set, while each field limits what its own text may contain:
 * only the full message takes buttons and widgets.
 */
const allNodes: Extensions = [DataFieldNode, CallToActionNode, WidgetNode]
const dataFieldsOnly: Extensions = [DataFieldNode]

/**
 * Picks the keys of a configuration that end in _templates. As the record below is typed with it,
 * a new key of that form gives a type error until it has editor settings here.
 */
type TemplateName = Extract<keyof MessageConfiguration, `${string}_templates`>

const inputs: Record<TemplateName, Partial<TemplateFieldProps>> = {
  subject_templates: { singleLine: true, hideToolbar: true, extensions: dataFieldsOnly },
  short_message_templates: { extensions: dataFieldsOnly },
  full_message_templates: { extensions: allNodes },
}

/** The texts that the message needs, in every language. */
export function MessageContentSection() {
  const { t } = useI18n('settings.message-configuration.form')
  const getLabel = useEnumLabel(CommunicationChannel)
  // The field may be absent from the form data; an empty list then keeps the code below working.
  const channels = useFormData<CommunicationChannel[] | undefined>('channels') ?? []
  const hide_from_inbox = useFormData<boolean | undefined>('hide_from_inbox')
  const templates = listNeededTemplates({ channels, hide_from_inbox })
  // The section and its language tabs stay visible when no text is needed, but they are empty
  // then. The note on which channels use a text appears only from two channels up, as with one it
  // would say nothing new.
  return (
    <LocaleTabsSection title={t('sections.content')} icon="file-pen">
      {templates.length > 0 && (
        <TemplateEditorLayout extensions={allNodes}>
          {templates.map((template) => (
            <TemplateField
              key={template.name}
              name={template.name}
              info={
                channels.length > 1
                  ? t('used-for-channels', { channels: template.channels.map(getLabel).join(', ') })
                  : undefined
              }
              {...inputs[template.name]}
            />
          ))}
        </TemplateEditorLayout>
      )}
    </LocaleTabsSection>
  )
}
