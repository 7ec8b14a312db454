/*
 * Prepares the event and target group for the message configuration form, on a page to create and
 * a page to edit. The create page takes both from the query of the address, the edit page from the
 * stored configuration. Each looks the event up in the list it is given and shows the not-found
 * page when there is no match. The form itself therefore always has an event to work with.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useQueryParam } from '@/core/query/useQueryParam'
import { CommunicationTargetGroup } from '@/domain/enums/communication'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { MessageConfigurationForm } from './MessageConfigurationForm'
import { readTargetGroup } from './messageConfiguration'

interface CreatePageProps {
  communicableEvents: readonly CommunicableEvent[]
}

export function MessageConfigurationCreatePage({ communicableEvents }: CreatePageProps) {
  // The query value is compared strictly with the event's id, so it has to match exactly; a
  // missing parameter finds no event.
  const [eventId] = useQueryParam({ name: 'event' })
  const [target] = useQueryParam({ name: 'target' })
  const event = communicableEvents.find(({ id }) => id === eventId)
  // Looking the text up among the known keys turns free input into a valid target group. An
  // unknown or missing value becomes undefined and leads to the not-found page.
  const targetGroup = CommunicationTargetGroup.keys.find((key) => key === target)
  // Called before the return below, as hooks must run on every render, also when the event isn't
  // found.
  const getTitle = useConfigurationTitle()
  if (!event || !targetGroup) return <NotFoundPage />
  return (
    <Page type="Form" scroll={false} title={getTitle('create', event, targetGroup)}>
      <MessageConfigurationForm event={event} targetGroup={targetGroup} />
    </Page>
  )
}

interface EditPageProps extends CreatePageProps {
  messageConfiguration: MessageConfiguration
}

export function MessageConfigurationEditPage({ communicableEvents, messageConfiguration }: EditPageProps) {
  const { triggered_by_event, target_group } = messageConfiguration
  // The triggered_by_event field of a configuration holds the id of its event, so it is compared
  // with id and not with the name.
  const event = communicableEvents.find(({ id }) => id === triggered_by_event)
  const getTitle = useConfigurationTitle()
  if (!event) return <NotFoundPage />
  return (
    <SettingsEditPage
      resource="message_configurations"
      model={messageConfiguration}
      i18nPrefix="settings.message-configurations.edit"
      layoutProps={{ title: getTitle('edit', event, readTargetGroup(target_group)) }}
    >
      <MessageConfigurationForm event={event} configuration={messageConfiguration} />
    </SettingsEditPage>
  )
}

/**
 * Gives back a function, since the event and group are certain only after the pages have done
 * their checks. The page name becomes part of the translation key: 'edit' leads to
 * settings>message_configurations>edit.
 */
function useConfigurationTitle() {
  const t = useBundleTranslator('staff.page-titles')
  const getGroupLabel = useEnumLabel(CommunicationTargetGroup)
  return (page: 'create' | 'edit', event: CommunicableEvent, group: CommunicationTargetGroup) =>
    t(`settings>message_configurations>${page}`, { event: event.title, group: getGroupLabel(group) })
}
