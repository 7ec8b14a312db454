/*
 * Shows a bank account number in readable groups, optionally with a validity mark, a copy button
 * and the account holder below it. Without a value there is just an empty value, also when a
 * holder is given. The mark and the button work with the number as it was passed in, not with the
 * grouped text.
 */
import { friendlyFormatIBAN } from 'ibantools'
import type { SyntheticEvent } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { isValidIban } from '@/ui/validators/iban'

interface IbanDisplayProps {
  value?: string | null
  accountHolder?: string | null
  /** Marks it as right or wrong. */
  validate?: boolean
  showCopyButton?: boolean
}

/** An IBAN in groups of four. */
export function IbanDisplay({ value, accountHolder, validate = true, showCopyButton }: IbanDisplayProps) {
  if (!value) return <EmptyValue />
  return (
    <div>
      <Flex wrap gap={2}>
        <span style={{ fontVariantNumeric: 'tabular-nums' }}>{friendlyFormatIBAN(value)}</span>
        {validate && <ValidityMark iban={value} />}
        {showCopyButton && <CopyButton iban={value} />}
      </Flex>
      {accountHolder && <SmallText muted>{accountHolder}</SmallText>}
    </div>
  )
}

function ValidityMark({ iban }: { iban: string }) {
  const { word } = useI18n()
  return isValidIban(iban) ? (
    <IconGlyph icon="check-circle" color="success" />
  ) : (
    <IconGlyph icon="exclamation-triangle" color="danger" title={word('invalid-iban')} />
  )
}

function CopyButton({ iban }: { iban: string }) {
  const { t, word } = useI18n('modules.invoices')
  // Outside a feedback provider there may be no toast; copying then still works, but silently.
  const toast = useFeedback()?.toast

  async function handleClick(event: SyntheticEvent | KeyboardEvent) {
    // Keeps the click from also reaching handlers of what is around the button, such as a table
    // row.
    event.stopPropagation()
    try {
      // Inside the try because it can fail in two ways: the browser refuses, or it has no
      // clipboard object at all on an insecure page.
      await navigator.clipboard.writeText(iban)
      toast?.success(t('copied-iban'))
    } catch {
      // the browser says why in English, if at all
      toast?.error(t('no-clipboard'))
    }
  }

  return (
    <IconButton
      size="small"
      variant="muted"
      icon="copy"
      title={word('copy-to-clipboard')}
      onClick={handleClick}
    />
  )
}
