/*
 * Turns the result of useClientRates into a label: an indicator while loading, a warning sign with
 * the message after a failure, an empty value if there are no rates, or else the range of amounts
 * with unit and VAT.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { formatCurrencyRange } from '@/domain/display/values/formatCurrencyRange'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { Code } from '@/ui/primitives/text/Code'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Text } from '@/ui/primitives/text/Text'
import { type ClientRatesOptions, useClientRates } from './useClientRates'

/** What the client pays an hour for these workers on these shifts. */
export function ClientRateLabel(props: ClientRatesOptions) {
  const { word } = useI18n()
  const result = useClientRates(props)
  if (result.state === 'loading') return <LoadingIndicator />
  if (result.state === 'error') return <FailedRate error={result.error} />
  const [first] = result.rates
  if (!first) return <EmptyValue />
  // Each rate tells by itself whether its amount includes VAT, while the word behind the range
  // goes by the first. Rates of 30 and 45 are shown as one range, not as two amounts.
  const amounts = result.rates.map(({ clientRate, displayClientRateIncludingVat }) =>
    displayClientRateIncludingVat ? clientRate.withVat : clientRate.withoutVat,
  )
  const vat = word(first.displayClientRateIncludingVat ? 'including-vat' : 'excluding-vat')
  return (
    <span>
      {formatCurrencyRange(amounts)}{' '}
      <Text muted>
        {word('per-hour-short')} {vat}
      </Text>
    </span>
  )
}

/**
 * The error is of unknown type, so what isn't an Error is turned into text by String.
 */
function FailedRate({ error }: { error: unknown }) {
  const { t } = useI18n('modules.rates.display.rate-for-client')
  return (
    <IconWithTooltip
      icon="exclamation-triangle"
      color="danger"
      title={t('failed')}
      tooltip={{ title: t('failed') }}
    >
      <Markdown source={t('failed-description')} />
      <Code block>{error instanceof Error ? error.message : String(error)}</Code>
    </IconWithTooltip>
  )
}
