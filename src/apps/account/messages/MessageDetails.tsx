/*
 * Shows one message in full: its title, when it was made, a way to archive it and its body. The
 * body comes from the HTML when there is any, and otherwise from the short message as plain text
 * with a button below it. Archiving is left to the caller, through onArchive.
 */
import styled from '@emotion/styled'
import { MessageBody } from '@/blocks/messages/MessageBody'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { MessageCategory, toMessageCategory } from '@/domain/enums/messages'
import { isMessageExpired } from '@/domain/messages/context'
import type { Message } from '@/domain/records/messages'
import { toPlainText } from '@/shell/messages/messageText'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Button } from '@/ui/buttons/Button'
import { isAbsoluteAddress } from '@/ui/keyboard/address'
import { MetaList } from '@/ui/lists/MetaList'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Heading } from '@/ui/primitives/text/Heading'
import { space } from '@/ui/theme/styles'

interface MessageDetailsProps {
  message: Message
  onArchive: () => unknown
}

/** An opened message. */
export function MessageDetails({ message, onArchive }: MessageDetailsProps) {
  const { t } = useI18n('modules.messages.details')
  const { formatDateTime } = useLocale()
  const { subject, short_message, full_message_html, created_at } = message
  // Without a subject the short message serves as title, but only when there is no HTML: an empty
  // subject with the short message "Hello" gives the heading "Hello", while the same message with
  // HTML gets no heading at all.
  const title = subject || (!full_message_html && short_message)
  // The category goes through toMessageCategory first, as the enum is looked up by its result.
  const { icon } = MessageCategory.enum[toMessageCategory(message.category)]
  return (
    <Column>
      {title && (
        <Heading element="h3" color="secondary" icon={icon}>
          {toPlainText(title)}
        </Heading>
      )}
      <Flex wrap gap={2} justifyContent="space-between">
        <MetaList items={[{ key: 'at', icon: 'clock', label: formatDateTime(created_at) }]} />
        {!isMessageExpired(message) && (
          <ActionButton
            action={{ key: 'archive', icon: 'archive', label: t('archive'), onAction: onArchive }}
            size="small"
            plain
          />
        )}
      </Flex>
      {full_message_html ? (
        <MessageBody message={message} />
      ) : (
        short_message && (
          <MessageBody message={message}>
            <p>{toPlainText(short_message)}</p>
            <CallToAction address={message.call_to_action_uri} />
          </MessageBody>
        )
      )}
    </Column>
  )
}

/**
 * Renders nothing when the message leads nowhere. A full address becomes an ordinary link by href;
 * anything else is taken as a path within the app and goes through linkTo.
 */
function CallToAction({ address }: { address?: string | null }) {
  const { word } = useI18n()
  if (!address) return null
  const target = isAbsoluteAddress(address) ? { href: address } : { linkTo: address }
  return <Button {...target} label={word('view-details')} />
}

/**
 * The zero min-width lets the column become narrower than its content, such as a wide table, which
 * then scrolls in here instead of pushing the list aside.
 */
const Column = styled.article`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  min-width: 0;
  padding: ${space(4)};
  overflow: auto;
`
