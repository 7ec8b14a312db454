/*
 * Builds the form with which a message configuration is made or changed. The event, with a target
 * group or an existing configuration, is turned into initial data by buildFormData; from then on
 * the sections share their values through the form and react to each other's fields. The content
 * section also gets the event through a provider. Which parts are visible thus depends partly on
 * the props, such as a fixed target group, and partly on live form data, such as the channels and
 * the preference toggle.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { CommunicableEventPhase, CommunicationTargetGroup } from '@/domain/enums/communication'
import { MessageCategory } from '@/domain/enums/messages'
import { reachesAnyone } from '@/domain/messages/channels'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { MobileUnfriendlyGate } from '@/shell/dataviews/timetable/MobileUnfriendlyGate'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { toIconName } from '@/ui/icons/toIconName'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { MessageEventProvider } from '@/ui/richText/messageEvent'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { CommunicationPreferenceSection } from './CommunicationPreferenceSection'
import { MessageChannelsField } from './MessageChannelsField'
import { MessageContentSection } from './MessageContentSection'
import { allowsCommunicationPreference, buildFormData } from './messageConfiguration'
import { useAvailableMessageChannels } from './useAvailableMessageChannels'

/**
 * The create page passes a target group and the edit page a configuration. If both are given, the
 * group shown is that of the configuration, unless it has none.
 */
interface MessageConfigurationFormProps {
  event: CommunicableEvent
  targetGroup?: CommunicationTargetGroup
  configuration?: MessageConfiguration
}

// the server knows the rest
const validation = z.object({
  triggered_by_event: z.string(),
  enable_communication_preference: z.boolean(),
})

/** How a target group hears of an event; without a configuration it makes a new one. */
export function MessageConfigurationForm({
  event,
  targetGroup,
  configuration,
}: MessageConfigurationFormProps) {
  const { t } = useI18n('settings.message-configuration.form')
  const main = useBundleTranslator('main')
  // The available channels are part of the initial data, so a change in them leads to new initial
  // data below.
  const availableChannels = useAvailableMessageChannels()
  // The initial data is memoised so that a mere render doesn't hand the form a new object. It is
  // built again when the event, the target group, the configuration or the available channels
  // change, so each of these should keep its identity between renders.
  const form = useSettingsRecordForm<MessageConfiguration>('messageConfigurations', {
    model: configuration,
    // A configuration that reaches nobody can still be saved. The toast then says so instead of
    // giving the plain confirmation.
    toastMessage: (saved) => (reachesAnyone(saved) ? main('action.saved') : t('channels.saved-for-nobody')),
    initialData: useMemo(
      () => buildFormData({ event, targetGroup, configuration, availableChannels }),
      [event, targetGroup, configuration, availableChannels],
    ),
    validation,
  })
  // The preference section is a component of its own inside the panel, because it reads the target
  // group from the form that the panel provides.
  return (
    <MobileUnfriendlyGate>
      <FormPanel form={form}>
        <FormSection>
          <FieldRow>
            <EventField event={event} />
            <TargetGroupField event={event} group={configuration?.target_group ?? targetGroup} />
          </FieldRow>
          <MessageChannelsField />
          <FormField
            name="hide_from_inbox"
            label={t('hide-from-inbox.label')}
            hideLabel
            info={t('hide-from-inbox.info')}
          >
            <Toggle label={t('hide-from-inbox.label')} />
          </FormField>
          <FormField name="category">
            <EnumSelect enumeration={MessageCategory} />
          </FormField>
        </FormSection>
        <MessageEventProvider event={event}>
          <MessageContentSection />
        </MessageEventProvider>
        <PreferenceSection eventName={event.name} />
      </FormPanel>
    </MobileUnfriendlyGate>
  )
}

/**
 * The event can't be changed here. The label is made from the event itself and not from the
 * field's value: a title 'Planning' is followed by the translated phase in brackets.
 */
function EventField({ event: { title, icon, phase } }: { event: CommunicableEvent }) {
  const getPhaseLabel = useEnumLabel(CommunicableEventPhase)
  return (
    <FormField name="triggered_by_event">
      <ReadOnlyValue
        icon={toIconName(icon)}
        iconColor={CommunicableEventPhase.enum[phase].color}
        label={`${title} (${getPhaseLabel(phase)})`}
      />
    </FormField>
  )
}

interface TargetGroupFieldProps {
  event: CommunicableEvent
  /** Absent while it is still to be chosen. */
  group: CommunicationTargetGroup | null | undefined
}

/**
 * A known group is shown as fixed text; otherwise the user chooses from the groups that the event
 * allows. The choice follows the prop and not the form value, so the select stays in place after a
 * group is picked and the pick can still be changed.
 */
function TargetGroupField({ event, group }: TargetGroupFieldProps) {
  const getGroupLabel = useEnumLabel(CommunicationTargetGroup)
  // Without a group both values are undefined, which does no harm because only the read-only
  // branch uses them.
  const { icon, color } = group ? CommunicationTargetGroup.enum[group] : {}
  return (
    <FormField name="target_group">
      {group ? (
        <ReadOnlyValue icon={toIconName(icon)} iconColor={color} label={getGroupLabel(group)} />
      ) : (
        <EnumSelect enumeration={CommunicationTargetGroup} only={event.target_group_keys ?? []} />
      )}
    </FormField>
  )
}

/**
 * Reads the group from the form and not from the props, so a group that is chosen in the form
 * counts at once. Two tests follow each other: this one looks at event and group, and the section
 * itself then looks at the channels and the group.
 */
function PreferenceSection({ eventName }: { eventName: string }) {
  const group = useFormData<MessageConfiguration['target_group']>('target_group')
  return (
    allowsCommunicationPreference(eventName, group) && <CommunicationPreferenceSection targetGroup={group} />
  )
}
