/*
 * Lets a worker set a travel distance, notifications about shifts and the channels for each kind
 * of message. The offered messages are worked out once and then used three times: for the initial
 * rows, for the sections on screen and for picking what is sent. Rows are keyed by configuration
 * id while the form is open and become a list again on submit. After saving, the new distance is
 * also passed to the list of work, if there is one around the form and its distance wasn't changed
 * in the meantime.
 */
import { useMemo, useRef } from 'react'
import { useWorkerSearchProfile } from '@/blocks/find-work/useWorkerSearchProfile'
import { useChosenDistance } from '@/blocks/find-work/workerPreferences'
import { useServerAction } from '@/core/actions/useServerAction'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { WorkerPreferences } from '@/domain/actions/workerProfile'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { CommunicationChannel } from '@/domain/enums/communication'
import { MessageCategory, toMessageCategory } from '@/domain/enums/messages'
import { useOptionalFindWork } from '@/domain/find-work/context'
import {
  useNewShiftNotificationsEnabled,
  useShiftAlertsConfigured,
} from '@/domain/messages/useMessageConfigurations'
import type { Worker } from '@/domain/records/people'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import type { RecordRows } from '@/ui/forms/recordRows'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { CheckboxList } from '@/ui/inputs/choices/CheckboxList'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { listOfferedMessages, type OfferedMessages, pickChoices } from './offeredMessages'

const namespace = 'modules.workers.preferences'

/** The agency may offer other messages while the form is open. */
interface PreferencesFormData extends Omit<WorkerPreferences, 'communication_preferences'> {
  /**
   * Keyed by configuration id, not by position: a message that appears or goes away doesn't shift
   * the rows of the others.
   */
  communication_preferences: RecordRows<WorkerPreferences['communication_preferences'][number]>
}

/** How far a worker will travel, and which messages reach them on which channels. */
export function WorkerPreferencesForm({ worker }: { worker: Worker }) {
  const { t } = useI18n(namespace)
  const findWork = useOptionalFindWork()
  const messages = useOfferedMessages(worker)
  const readChosenDistance = useChosenDistance(worker.id)
  // The chosen distance at the moment of submitting, for `onSuccess` to compare with. A ref will
  // do, as nothing on screen depends on it.
  const distanceBefore = useRef<number>(undefined)
  const changePreferences = useServerAction({
    action: 'change_worker_preferences',
    redirectTo: null,
    onSuccess: (_, { search_profile: { max_distance } }) => {
      // whoever went on to the list of work may have chosen another distance there
      const isChosenAnew = readChosenDistance() !== distanceBefore.current
      // A distance of 0 or none at all leaves the list as it is, and so does a form outside the
      // context of finding work.
      if (max_distance && !isChosenAnew) findWork?.setMaxDistance(max_distance)
    },
  })
  const form = useForm<PreferencesFormData>({
    initialData: useInitialPreferences(worker, messages),
    onSubmit: (data) => {
      // Has to be read before the action starts; afterwards a change made during the saving could
      // no longer be told apart.
      distanceBefore.current = readChosenDistance()
      // Goes through the messages offered at this moment, so a row whose message is no longer
      // offered isn't sent.
      return changePreferences({
        ...data,
        communication_preferences: pickChoices(messages, data.communication_preferences),
      })
    },
  })
  return (
    <FormPanel form={form} actions={{ submit: { label: t('submit') } }}>
      <SearchProfileSection />
      {messages.length > 0 && <MessagesSection messages={messages} />}
    </FormPanel>
  )
}

function useOfferedMessages({ user }: Worker): OfferedMessages[] {
  const { tt } = useI18n()
  const configurations = useOptionalSyncResource('messageConfigurations')
  const allPreferences = useOptionalSyncResource('communicationPreferences')
  // The memo matters beyond this hook: the initial data depends on this array, and a new one at
  // each render would build that anew too.
  return useMemo(() => {
    // Without a user there is no one to reach: no messages, hence no section for them and no rows
    // in the form.
    if (!user) return []
    const preferences = allPreferences.filter(({ user_id }) => user_id === user.id)
    return listOfferedMessages({ configurations, preferences, user, translate: tt })
  }, [configurations, allPreferences, user, tt])
}

function useInitialPreferences(worker: Worker, messages: readonly OfferedMessages[]): PreferencesFormData {
  const searchProfile = useWorkerSearchProfile(worker)
  return useMemo(() => {
    // Takes just these three settings, so that the rest of the search profile isn't sent along.
    const { max_distance, receive_new_shift_notifications, receive_shift_alerts } = searchProfile
    // Message 7 with `chosen` ['email'] becomes `{ 7: { message_configuration_id: 7, channels:
    // ['email'] } }`. The id stands in the row as well, since the key is lost once the rows are a
    // list.
    return {
      worker_id: worker.id,
      search_profile: { max_distance, receive_new_shift_notifications, receive_shift_alerts },
      communication_preferences: Object.fromEntries(
        messages.map(({ configuration: { id }, chosen }) => [
          id,
          { message_configuration_id: id, channels: chosen },
        ]),
      ),
    }
  }, [worker.id, searchProfile, messages])
}

function SearchProfileSection() {
  const { t } = useI18n(namespace)
  const word = useBundleTranslator('words')
  const hasNewShiftNotifications = useNewShiftNotificationsEnabled()
  // Made a boolean because it stands before `&&` in the markup, where React would print a bare 0.
  const hasShiftAlerts = Boolean(useShiftAlertsConfigured())
  // The switches depend on what is set up, but their values are part of the initial data either
  // way. The explanation of the distance changes along: its key ends in
  // `with-new-shift-notifications` or `no-new-shift-notifications`.
  return (
    <FormSection name="search_profile" title={t('search-profile')} icon={modelIcons.workerSearchProfile.icon}>
      <FormField
        name="max_distance"
        label={t('max-distance.label')}
        info={t(`max-distance.info.${hasNewShiftNotifications ? 'with' : 'no'}-new-shift-notifications`)}
      >
        <NumberInput min={0} max={350} endLabel={word('km')} />
      </FormField>
      {hasNewShiftNotifications && (
        <Toggle
          name="receive_new_shift_notifications"
          label={t('receive-new-shift-notifications.yes')}
          labelIcon={modelIcons.newShiftNotification.icon}
        />
      )}
      {hasShiftAlerts && (
        <Toggle
          name="receive_shift_alerts"
          label={t('receive-shift-alerts.yes')}
          labelIcon={modelIcons.shiftAlert.icon}
        />
      )}
    </FormSection>
  )
}

function MessagesSection({ messages }: { messages: readonly OfferedMessages[] }) {
  const { t } = useI18n(namespace)
  // The field names follow the keys from `useInitialPreferences`: message 7 edits
  // `communication_preferences.7.channels`. Another key there would leave the checkboxes without
  // their values.
  return (
    <FormSection title={t('communication-preferences')} icon="envelope">
      <Markdown source={t('intro')} />
      {messages.map((each) => (
        <MessageChannels
          key={each.configuration.id}
          messages={each}
          name={`communication_preferences.${each.configuration.id}.channels`}
        />
      ))}
    </FormSection>
  )
}

function MessageChannels({ messages, name }: { messages: OfferedMessages; name: string }) {
  const { title, configuration, channels } = messages
  const { always_use_channels, category, communication_preference_description } = configuration
  const nameChannel = useEnumLabel(CommunicationChannel)
  // The own `value`, `label` and `icon` come after the spread, so they win over those of the enum.
  // Channels that are always used stay visible but can't be switched; those that don't reach the
  // worker were left out by `listOfferedMessages`.
  const options = channels.map((channel) => ({
    ...CommunicationChannel.enum[channel],
    value: channel,
    label: nameChannel(channel),
    icon: toIconName(CommunicationChannel.enum[channel].icon),
    isDisabled: always_use_channels.includes(channel),
  }))
  // The section shows the title already, so the field hides its label.
  return (
    <FormSection sub title={title} icon={toIconName(MessageCategory.enum[toMessageCategory(category)].icon)}>
      {communication_preference_description && (
        <TranslatedDocument text={communication_preference_description} />
      )}
      <FormField name={name} label={title} hideLabel>
        <CheckboxList options={options} wrap />
      </FormField>
    </FormSection>
  )
}
