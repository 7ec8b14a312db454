/*
 * Shows one sent message in three sections: its deliveries, its text and its cause. All of them
 * read from the same message record and change nothing. The section with deliveries turns each
 * channel into a list row through a function that a hook returns; the other two build lists of key
 * and value in which an entry drops out when its data is missing.
 */
import { useCallback } from 'react'
import { MessageBody } from '@/blocks/messages/MessageBody'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { findStaffPage } from '@/core/routes/portalAddresses'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import { CommunicationChannel } from '@/domain/enums/communication'
import { ModelLink } from '@/domain/labels/ModelLink'
import { UserLabel } from '@/domain/labels/UserLabel'
import { useAuthorName } from '@/domain/labels/useAuthorName'
import type { Message, MessageDelivery } from '@/domain/records/messages'
import { toPlainText } from '@/shell/messages/messageText'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { List, type ListRow } from '@/ui/lists/List'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { ContentSectionStack } from '@/ui/primitives/layout/ContentSectionStack'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Code } from '@/ui/primitives/text/Code'
import { TextLink } from '@/ui/primitives/text/TextLink'

const texts = 'modules.messages.log'

/** A sent message: what became of it, what it says, and what caused it. */
export function SentMessagePage({ message }: { message: Message }) {
  const { t } = useI18n(texts)
  // Falls through on empty text as well as on null: an empty subject gives way to the short
  // message, and if no plain text is left after the conversion, the title says that there is no
  // subject.
  const title = toPlainText(message.subject || message.short_message || '') || t('no-subject')
  return (
    <Page type="Content" title={`"${title}"`}>
      <ContentSectionStack>
        {message.channels.length > 0 && <ChannelsSection message={message} />}
        <MessageTextSection message={message} />
        <CauseSection message={message} />
      </ContentSectionStack>
    </Page>
  )
}

function ChannelsSection({ message }: { message: Message }) {
  const { t } = useI18n(texts)
  const { formatDateTime } = useLocale()
  const describeDelivery = useDeliveryRow()
  const { channels, call_to_action_used_at, hide_from_inbox } = message
  // The use of the call to action comes first, then the deliveries in their own order, then
  // whether the inbox shows the message. That last row is always there; compact takes out the null
  // of an unused call to action. The keys can't clash, since deliveries use their index and the
  // other rows a word.
  return (
    <ContentSection title={t('channels')} icon="envelopes-bulk">
      <List
        markdown
        items={compact<ListRow>([
          call_to_action_used_at
            ? {
                key: 'call-to-action',
                icon: 'hand-pointer',
                color: 'tertiary',
                title: t('call-to-action-used'),
                meta: [{ key: 'at', icon: 'calendar', label: formatDateTime(call_to_action_used_at) }],
              }
            : null,
          ...channels.map(describeDelivery),
          hide_from_inbox
            ? { key: 'inbox', icon: 'bell-slash', color: 'muted', title: t('hide-from-inbox') }
            : { key: 'inbox', icon: 'bell', color: 'primary', title: t('show-in-inbox') },
        ])}
      />
    </ContentSection>
  )
}

/** What happens to a message on a channel, in this order. */
const deliverySteps = [
  { key: 'sent_at', icon: 'check-circle', color: 'success' },
  { key: 'failed_at', icon: 'exclamation-triangle', color: 'danger' },
  { key: 'read_at', icon: 'book-open', color: 'info' },
  { key: 'call_to_action_used_at', icon: 'hand-pointer', color: 'tertiary' },
] as const

/**
 * Returns a function so that the hooks run once per render of the section, and not inside the map
 * over the channels, where their number would vary.
 */
function useDeliveryRow() {
  const { attr } = useI18n()
  const { formatDateTime } = useLocale()
  const getLabel = useEnumLabel(CommunicationChannel)

  // An address can be one text or a list of them.
  function describeAddress({ channel, address }: MessageDelivery): MetaEntry {
    // Covers null, an empty text and an empty list in one go.
    if (!address?.length) return null
    // Only a single e-mail address becomes a link; a list of them is shown as plain text below.
    if (channel === 'Email' && typeof address === 'string') {
      return (
        <TextLink key="address" href={`mailto:${address}`}>
          {address}
        </TextLink>
      )
    }
    // Wrapping and flattening treats both forms alike: 'a' stays 'a', and ['a', 'b'] becomes 'a,
    // b'.
    return { key: 'address', label: labelled(attr('address'), [address].flat().join(', ')) }
  }

  // Passed straight to map, which supplies the index. It serves as the key, because the channel
  // need not be unique within a message.
  return (delivery: MessageDelivery, index: number): ListRow => {
    const { channel, error } = delivery
    const { icon, color } = CommunicationChannel.enum[channel]
    return {
      key: index,
      icon: toIconName(icon),
      color,
      title: getLabel(channel),
      body: error && (
        <Callout error>
          <Code block>{error}</Code>
        </Callout>
      ),
      meta: [
        describeAddress(delivery),
        ...deliverySteps.map(({ key, ...look }): MetaEntry => {
          // A step without a time gives an empty entry. The others keep the order of
          // deliverySteps, even if their times say otherwise, and take their label from the name
          // of the field.
          const at = delivery[key]
          return at && { key, ...look, label: labelled(attr(key), formatDateTime(at)) }
        }),
      ],
    }
  }
}

/**
 * The short message is left out when it equals the subject, to avoid the same text twice. The body
 * only appears when there is HTML for it.
 */
function MessageTextSection({ message }: { message: Message }) {
  const { t } = useI18n(texts)
  const { recipient, subject, short_message, full_message_html } = message
  // Addresses in the body are looked up with the worker's id only if the recipient is a worker; an
  // id of another model would point to the wrong record.
  const workerId = recipient?.$model === 'Worker' ? recipient.id : undefined
  // Stays the same function until the worker changes, so MessageBody doesn't get a new prop on
  // each render.
  const findPage = useCallback((address: string) => findStaffPage(address, workerId), [workerId])
  return (
    <ContentSection title={t('content')} icon="envelope">
      <KeyValueList
        items={[
          recipient && { key: 'recipient', title: <ModelLink model={recipient} link /> },
          subject && { key: 'subject', title: toPlainText(subject) },
          short_message &&
            short_message !== subject && { key: 'short_message', title: toPlainText(short_message) },
        ]}
      />
      {full_message_html && <MessageBody message={message} findPage={findPage} />}
    </ContentSection>
  )
}

/**
 * Shows what is known of the cause, even if the records behind it are gone. A configuration id
 * without its configuration still gives a row, but no link and no event.
 */
function CauseSection({ message }: { message: Message }) {
  const { t } = useI18n(texts)
  const { formatDateTime } = useLocale()
  const { message_configuration_id, configuration, triggered_by_user, created_at } = message
  // The id alone is enough for a row with a link: without the record, an action_log_id of 12 is
  // shown as '#12' instead of the name of the action.
  const { action_log_id, action_log } = message
  // Gets both the user and the id. The row shows a full label if the user is there, otherwise just
  // this name, and is left out if there is no name.
  const starterName = useAuthorName()(triggered_by_user, message.triggered_by_user_id)
  return (
    <ContentSection title={t('message-details')} icon="cogs">
      <KeyValueList
        items={[
          message_configuration_id != null && {
            key: 'message_configuration_id',
            icon: 'cogs',
            color: 'primary',
            title: t('configuration', { id: message_configuration_id }),
            // one that was deleted since has no page
            linkTo:
              configuration && staffRoutes.settings('messageConfigurations').edit(message_configuration_id),
          },
          configuration && {
            key: 'triggered_by_event',
            icon: 'play',
            color: 'tertiary',
            title: <Code inline>{configuration.triggered_by_event}</Code>,
          },
          starterName && {
            key: 'triggered_by_user',
            icon: 'user',
            color: 'muted',
            title: triggered_by_user ? <UserLabel user={triggered_by_user} /> : starterName,
          },
          {
            key: 'created_at',
            icon: 'paper-plane',
            color: 'muted',
            title: created_at && formatDateTime(created_at),
          },
          action_log_id != null && {
            key: 'action',
            icon: modelIcons.action.icon,
            title: <Code inline>{action_log?.action_class ?? `#${action_log_id}`}</Code>,
            linkTo: staffRoutes.settingsCustom.actionLog.show(action_log_id),
          },
        ]}
      />
    </ContentSection>
  )
}
