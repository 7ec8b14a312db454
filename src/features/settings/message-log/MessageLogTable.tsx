/*
 * Shows messages in a data view where each row links to the page of that message. The columns are
 * made by a hook, because one header is translated, and the larger cells are left to two small
 * components: one puts the deliveries under each other, the other makes a single line of the
 * subject. Both only read the row they are given.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { CommunicationChannel } from '@/domain/enums/communication'
import { ModelLink } from '@/domain/labels/ModelLink'
import type { Message, MessageDelivery } from '@/domain/records/messages'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { toPlainText } from '@/shell/messages/messageText'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Code } from '@/ui/primitives/text/Code'
import { TruncatedText } from '@/ui/primitives/text/TruncatedText'
import { space } from '@/ui/theme/styles'

/** Messages, each with what became of it on its channels. */
export const MessageLogTable = () => (
  <DataView<Message>
    attributes={useAttributes()}
    linkTo={({ id }) => staffRoutes.settingsCustom.messageLog.show(id)}
  />
)

/**
 * Must be called on every render, as it is a hook itself. The columns depend on attr, so the
 * translated header follows a change of language.
 */
function useAttributes() {
  const { attr } = useI18n()
  return useColumns<DataViewAttribute<Message>>(
    () => [
      { accessor: 'created_at', dataType: 'dateTime', listRole: 'label', table: { fixedWidth: 215 } },
      {
        accessor: 'recipient',
        listRole: 'label',
        table: { width: 2 },
        // A message may have no recipient record, and ModelLink needs one.
        render: ({ row: { recipient } }) => (recipient ? <ModelLink model={recipient} /> : <EmptyValue />),
      },
      {
        accessor: 'channels',
        listRole: 'label',
        disableSorting: true,
        render: ({ row }) => <Deliveries deliveries={row.channels} />,
      },
      {
        accessor: 'action_log.action_class',
        header: attr('action'),
        listRole: 'meta',
        disableSorting: true,
        table: { width: 1.5 },
        list: { hidden: ({ action_log }) => !action_log },
        // Only the leading namespace is cut off: 'App\Actions\Shifts\Book' becomes 'Shifts\Book',
        // and what is left is shortened to 20 characters. Without an action the table shows an
        // empty value, while the list hides the entry altogether.
        render: ({ row: { action_log } }) =>
          action_log ? (
            <Code>
              <TruncatedText text={action_log.action_class.replace(/^App\\Actions\\/, '')} maxLength={20} />
            </Code>
          ) : (
            <EmptyValue />
          ),
      },
      {
        accessor: 'subject',
        listRole: 'title',
        disableSorting: true,
        table: { width: 3 },
        render: ({ row }) => <Subject message={row} />,
      },
    ],
    [attr],
  )
}

/**
 * One line for each delivery, in the order of the message. The check mark and the error are
 * independent of each other: a delivery with both sent_at and error shows both, and one with
 * neither shows just its icon and name. The full error is in the tooltip, to keep the row low.
 */
function Deliveries({ deliveries }: { deliveries: readonly MessageDelivery[] }) {
  const getLabel = useEnumLabel(CommunicationChannel)
  const { attr } = useI18n()
  return (
    <Lines>
      {deliveries.map(({ channel, sent_at, error }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a message may go out on the same channel twice
        <Line key={index}>
          <IconGlyph icon={toIconName(CommunicationChannel.enum[channel].icon)} fixedWidth />
          {getLabel(channel)}
          {sent_at && <IconGlyph icon="check-circle" color="success" title={attr('sent_at')} />}
          {error && (
            <IconWithTooltip
              icon="exclamation-triangle"
              color="danger"
              name={attr('error')}
              tooltip={{ title: attr('error'), label: <Code block>{error}</Code> }}
            />
          )}
        </Line>
      ))}
    </Lines>
  )
}

/**
 * An empty subject falls back to the short message, and then to an empty text. The text is made
 * plain before it is cut at 80 characters, so markup doesn't count towards the length. The number
 * of attachments is compared with 0 because React would print a bare 0.
 */
function Subject({ message }: { message: Message }) {
  const { subject, short_message, has_priority, attached_file_ids } = message
  return (
    <Line>
      {has_priority && <IconGlyph icon="flag" color="attention" />}
      {attached_file_ids.length > 0 && <IconGlyph icon="paperclip" color="muted" />}
      <span>
        <TruncatedText text={toPlainText(subject || short_message || '')} maxLength={80} />
      </span>
    </Line>
  )
}

const Lines = styled.span`
  display: flex;
  flex-direction: column;
`

/**
 * Used for a delivery as well as for the subject, so a change here shows in both columns.
 */
const Line = styled.span`
  display: flex;
  align-items: center;
  gap: ${space(1)};
`
