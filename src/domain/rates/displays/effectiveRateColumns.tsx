/*
 * Turns the worked-out periods of a rate into column descriptions for a table: header, note, cell
 * renderer and, for some, a footer total. Three builders each deliver a stretch of columns, and
 * the hook joins them in a fixed order: times and surcharges, then standing by, then hours and
 * amounts. A builder puts false where a column doesn't apply, and compact takes those out. Whether
 * VAT is shown is decided once, in the hook, and handed down as a function that labels the VAT
 * rate, or as false.
 */
import { uniq } from 'es-toolkit/array'
import type { ReactElement, ReactNode } from 'react'
import { formatTime } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { compact } from '@/core/util/lists'
import { LaborRelation } from '@/domain/enums/people'
import { VatRate } from '@/domain/finance/enums'
import { getPeriodAmounts, getRatePeriodHours, sumPeriodAmounts } from '@/domain/rates/amounts'
import type { AppliedSurcharge, EffectiveRate, OnCallUse } from '@/domain/rates/types'
import type { ClientRateAgreementApplyWorkerRateSurcharges } from '@/domain/records/enumKeys'
import type { MarginFormula, Rate } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { HelpIcon } from '@/ui/overlays/HelpIcon'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Text } from '@/ui/primitives/text/Text'
import { formatDecimalAmount } from './decimalAmount'
import { SurchargeValue } from './SurchargeValue'

export interface EffectiveRatesInput {
  rates: readonly EffectiveRate[]
  baseRate?: Money | null
  isClientRate?: boolean
  clientRateIncludesVat?: boolean
  /** What the worker gets of the client's amount. */
  workerAmount?: Money
  /** The rates for standing by and for being called, in place of which of them counts. */
  showBothOnCallRates?: boolean
  marginFormula?: MarginFormula | null
  applyWorkerSurcharges?: ClientRateAgreementApplyWorkerRateSurcharges | null
  laborRelation?: LaborRelation | null
}

export interface RateColumn {
  key: string
  header: ReactNode
  /** A small line under the header. */
  note?: string
  help?: ReactElement
  isNumber?: boolean
  /**
   * The index has to be the position of the period in the rates that were passed in, as the
   * amounts are looked up by it and the base rate shows at 0 alone.
   */
  render: (rate: EffectiveRate, index: number) => ReactNode
  /** In the footer. */
  total?: ReactNode
}

type Texts = ReturnType<typeof useI18n>

/**
 * The check on the type lets a base rate of 0 through, which a check on truthiness would drop. The
 * base rate holds for all periods together, so it stands in the first row and the other rows
 * render false, which React leaves blank.
 */
function buildPeriodColumns(props: EffectiveRatesInput, { t, word }: Texts): (RateColumn | false)[] {
  const { baseRate, isClientRate, showBothOnCallRates } = props
  // Without a client rate this is false or undefined; the column turns both into undefined, since
  // its help takes an element or nothing.
  const help = isClientRate && (
    <HelpIcon title={word('surcharge')} message={t('client-rate-surcharge-tooltip')} />
  )
  return [
    typeof baseRate === 'number' && {
      key: 'base-rate',
      header: word('base-rate'),
      isNumber: true,
      render: (_, index) => index === 0 && formatCurrency(baseRate),
    },
    { key: 'from', header: word('from'), render: ({ from }) => formatTime(from) },
    { key: 'until', header: word('until'), render: ({ until }) => formatTime(until) },
    {
      key: 'surcharge',
      header: word('surcharge'),
      help: help || undefined,
      render: ({ surcharges }) => (
        <Surcharges surcharges={surcharges} showBothOnCallRates={showBothOnCallRates} />
      ),
    },
  ]
}

function Surcharges({
  surcharges = [],
  showBothOnCallRates,
}: Pick<EffectiveRate, 'surcharges'> & Pick<EffectiveRatesInput, 'showBothOnCallRates'>) {
  // A period without surcharges, whether the list is missing or empty, shows the placeholder for
  // an empty value.
  if (!surcharges.length) return <EmptyValue />
  return surcharges.map((surcharge: AppliedSurcharge) => (
    <div key={surcharge.key}>
      <IconGlyph icon={modelIcons.surcharge.icon} color="muted" inline />
      {surcharge.title}
      <Text muted>
        {' ('}
        <SurchargeValue surcharge={surcharge} showBothOnCallRates={showBothOnCallRates} />)
      </Text>
    </div>
  ))
}

/**
 * Gives no columns unless a surcharge in at least one period has an on-call part. Otherwise there
 * is one column that tells which of the two rates was used, or two columns with both amounts.
 * Periods that have no onCall leave their cell blank.
 */
function buildOnCallColumns(props: EffectiveRatesInput, { t, word }: Texts): RateColumn[] {
  const { rates, isClientRate, clientRateIncludesVat, showBothOnCallRates } = props
  if (!rates.some(({ surcharges }) => surcharges?.some(({ onCall }) => onCall))) return []
  if (!showBothOnCallRates) {
    return [
      {
        key: 'on-call',
        header: word('on-call'),
        render: ({ onCall }) => onCall && t(`on-call-used.${onCall.used}`),
      },
    ]
  }
  // A client rate that includes VAT is shown with it, and any other rate without. This is the same
  // condition as the one for the hourly rate in bold, so the amounts can be compared.
  const amountOf = ({ withVat, withoutVat }: Rate) =>
    isClientRate && clientRateIncludesVat ? withVat : withoutVat
  // The use is both the key of the column and the property of onCall that holds its rate, so the
  // two columns differ in nothing but that and their note.
  const column = (use: OnCallUse, note: string): RateColumn => ({
    key: use,
    header: t('on-call-rate.header'),
    note,
    isNumber: true,
    render: ({ onCall }) => onCall && formatCurrency(amountOf(onCall[use])),
  })
  return [column('notCalled', t('on-call-rate.not-called')), column('called', t('on-call-rate.called'))]
}

function buildAmountColumns(
  { rates, isClientRate, clientRateIncludesVat, workerAmount }: EffectiveRatesInput,
  { word, attr }: Texts,
  vatLabel: ((rate: EffectiveRate) => string) | false,
): (RateColumn | false)[] {
  // True only for a client rate, and for those the hook always shows VAT. So when the rate without
  // VAT loses its bold type, the column with VAT is there to carry it.
  const countsWithVat = isClientRate && clientRateIncludesVat
  const excluding = vatLabel ? word('excluding-vat') : undefined
  // Worked out once for all rows, in the order of the rates, so that the cells and the footer come
  // from the same amounts. The VAT in the footer is the difference of both totals: € 121 with and
  // € 100 without gives € 21.
  const amounts = getPeriodAmounts(rates, { rateIncludesVat: countsWithVat, workerAmount })
  const total = sumPeriodAmounts(amounts)
  return [
    {
      key: 'hourly-rate',
      header: word('hourly-rate'),
      note: excluding,
      isNumber: true,
      render: ({ rate }) => <Text bold={!countsWithVat}>{formatCurrency(rate.withoutVat)}</Text>,
    },
    vatLabel && {
      key: 'hourly-rate-with-vat',
      header: word('hourly-rate'),
      note: word('including-vat'),
      isNumber: true,
      render: ({ rate }) => <Text bold={countsWithVat}>{formatCurrency(rate.withVat)}</Text>,
    },
    {
      key: 'hours-breaktime',
      header: attr('hours_breaktime'),
      isNumber: true,
      render: ({ hoursBreaktime }) => (hoursBreaktime ? formatDecimalAmount(hoursBreaktime) : <EmptyValue />),
    },
    {
      key: 'hours',
      header: word('number-of-hours'),
      isNumber: true,
      render: (rate) => formatDecimalAmount(getRatePeriodHours(rate)),
    },
    {
      key: 'amount',
      header: word('amount'),
      note: excluding,
      isNumber: true,
      render: (_, index) => formatCurrency(amounts[index]?.withoutVat),
      total: formatCurrency(total.withoutVat),
    },
    vatLabel && {
      key: 'vat-rate',
      header: word('vat-rate'),
      isNumber: true,
      render: (rate) => <Text muted>{vatLabel(rate)}</Text>,
      total: formatCurrency(total.withVat - total.withoutVat),
    },
    vatLabel && {
      key: 'amount-with-vat',
      header: word('amount'),
      note: word('including-vat'),
      isNumber: true,
      render: (_, index) => formatCurrency(amounts[index]?.withVat),
      total: formatCurrency(total.withVat),
    },
  ]
}

/** The columns of the periods of a rate; those on VAT only where it is charged. */
export function useEffectiveRateColumns(props: EffectiveRatesInput): RateColumn[] {
  const texts = useI18n('modules.rates.effective-rates')
  const translateEnum = useTranslateEnum()
  const { isClientRate, laborRelation } = props
  // A client rate always shows VAT; a worker's rate does so if the labor relation is known and its
  // enum entry asks for it.
  const showsVat = isClientRate || (laborRelation && LaborRelation.enum[laborRelation].showVatForWorkerRate)
  // Parts of one rate can differ in VAT. Each VAT rate is named once, in order of first
  // appearance: parts with High, High and Low give two short labels with a slash between them.
  const vatLabel = ({ components }: EffectiveRate) =>
    uniq(components.map(({ vatRate }) => vatRate))
      .map((vatRate) => translateEnum(VatRate, vatRate, undefined, 'short'))
      .join(' / ')
  return compact([
    ...buildPeriodColumns(props, texts),
    ...buildOnCallColumns(props, texts),
    ...buildAmountColumns(props, texts, !!showsVat && vatLabel),
  ])
}
