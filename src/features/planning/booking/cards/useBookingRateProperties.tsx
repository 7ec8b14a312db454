/*
 * Turns a booking card into the rows of a property grid: amounts, VAT, and links to the salary
 * houses, agreements and margin formulas behind them. Amounts are read from the atoms of the
 * shifts, so they follow the edits in the table, while the records come from the calculated rates.
 * The many shifts of a card are reduced to one value per row: amounts to a range, records to
 * distinct links.
 */
import { uniq, uniqBy } from 'es-toolkit'
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import { useLocalSelector } from '@/core/util/useLocalAtom'
import type { PropertyDescriptor } from '@/domain/display/properties/PropertyGrid'
import { MomentOfRateCalculation } from '@/domain/enums/shifts'
import { VatRate } from '@/domain/finance/enums'
import { getMomentOfRateCalculation } from '@/domain/rates/rules/ruleChoice'
import { useAdditionalRateLabel } from '@/domain/rates/worker/useAdditionalRateLabel'
import type { Money, RecordId } from '@/domain/records/values'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import type { BookingCard, PreparedShiftLine } from '../createBookings'
import { useRateAgreementSummary } from './useRateAgreementSummary'

/** "€ 15,00", or the lowest and the highest: "€ 14,50 - € 16,00". */
const formatAmounts = (amounts: readonly Money[]): string =>
  uniq([Math.min(...amounts), Math.max(...amounts)])
    .map((amount) => formatCurrency(amount))
    .join(' - ')

/**
 * Subscribes to the atoms of all lines through one derived value, since a hook per line would
 * break the rules of hooks when the number of lines changes. The card needs at least one shift:
 * the lowest and highest of no amounts would be infinite.
 */
function useCurrentRates(lines: readonly PreparedShiftLine[]) {
  return useAtomValue(
    useLocalSelector(
      {
        key: 'booking-card-rates',
        // VAT rates are made distinct because they are listed one by one; the amounts may repeat,
        // as only their extremes are shown. Missing additional rates become an empty object, so
        // that their keys can be collected below.
        get: (get) => ({
          workerRates: lines.map(({ atoms }) => get(atoms.worker_rate)),
          workerVatRates: uniq(lines.map(({ atoms }) => get(atoms.worker_vat_rate))),
          additionalRates: lines.map(({ atoms }) => get(atoms.worker_additional_rates) ?? {}),
          clientRates: lines.map(({ atoms }) => get(atoms.client_rate)),
        }),
      },
      [lines],
    ),
  )
}

/** A link to each record that the lines have, in a new tab. */
const linkRecords = <Model extends { id: RecordId }>(
  records: readonly (Model | null | undefined)[],
  pathOf: (record: Model) => string,
  labelOf: (record: Model) => ReactNode,
): ReactNode => {
  // Ten shifts under the same agreement give one link, made from the first record with that id.
  // When no record is left the value is undefined rather than an empty row of links.
  const distinct = uniqBy(compact(records), ({ id }) => id)
  return distinct.length ? (
    <Flex wrap gap={[1, 2]}>
      {distinct.map((record) => (
        <LinkButton key={record.id} inline openLinkInNewTab linkTo={pathOf(record)} label={labelOf(record)} />
      ))}
    </Flex>
  ) : undefined
}

/** What the shifts of a booking cost as the screen has it now, and where that comes from. */
export function useBookingRateProperties({
  shifts: lines,
  worker,
  location,
}: BookingCard): PropertyDescriptor[] {
  const { word, tt } = useI18n()
  const translateEnum = useTranslateEnum()
  const additionalRateLabel = useAdditionalRateLabel()
  const summarize = useRateAgreementSummary()
  const { workerRates, workerVatRates, additionalRates, clientRates } = useCurrentRates(lines)

  const moments = uniq(lines.map(({ shift }) => getMomentOfRateCalculation(shift)))
  // Collected per line, as the shifts of one card can fall under different agreements. Lines
  // without one leave a gap in the list, which linkRecords drops.
  const workerAgreements = lines.map((line) => line.calculated_worker_rate.workerRateAgreement)
  const clientAgreements = lines.map((line) => line.calculated_client_rate.clientRateAgreement)
  const clientHouses = lines.map((line) => line.calculated_client_rate.salaryHouse)
  // None and Exempt stand by themselves; other rates get the word for excluding in front.
  const vatTitles = workerVatRates.map((vatRate) => {
    const title = translateEnum(VatRate, vatRate, undefined, 'short')
    return vatRate === 'None' || vatRate === 'Exempt' ? title : `${word('excluding-short')} ${title}`
  })
  // Made distinct before translating, so there are at most two words: a card that mixes both kinds
  // of client rate shows both.
  const vatWords = uniq(lines.map((line) => line.vat_is_included_in_client_rate)).map((isIncluded) =>
    word(isIncluded ? 'including-vat' : 'excluding-vat'),
  )

  // A condition that fails leaves false in the list, and compact removes that row. The moment of
  // calculation appears as soon as one shift is not calculated at booking, and then all moments
  // are named. For an additional rate, a shift that lacks the key adds no amount: 2, nothing and 3
  // give a range from 2 to 3, not from 0. The agreements of a worker share one page and so do
  // those of a client; their summaries are what tells the links apart.
  return compact<PropertyDescriptor>([
    moments.some((moment) => moment !== 'Booking') && {
      key: 'moment_of_rate_calculation',
      value: moments.map((moment) => translateEnum(MomentOfRateCalculation, moment)).join(', '),
    },
    {
      key: 'worker_rate',
      value: (
        <>
          <Text bold>{formatAmounts(workerRates)}</Text> <Text muted>({vatTitles.join(', ')})</Text>
        </>
      ),
    },
    ...uniq(additionalRates.flatMap((rates) => Object.keys(rates))).map((key) => ({
      key: `additional-${key}`,
      label: additionalRateLabel(key),
      value: formatAmounts(additionalRates.flatMap((rates) => rates[key] ?? [])),
    })),
    {
      key: 'client_rate',
      value: (
        <>
          <Text bold>{formatAmounts(clientRates)}</Text> <Text muted>{vatWords.join(', ')}</Text>
        </>
      ),
    },
    {
      key: 'salary_house_id',
      value: linkRecords(
        lines.map((line) => line.calculated_worker_rate.salaryHouse),
        ({ id }) => staffRoutes.settings('salaryHouses').edit(id),
        ({ title }) => tt(title),
      ),
    },
    clientHouses.some(Boolean) && {
      key: 'client_salary_house_id',
      value: linkRecords(
        clientHouses,
        ({ id }) => staffRoutes.settings('salaryHouses').edit(id),
        ({ title }) => tt(title),
      ),
    },
    workerAgreements.some((agreement) => agreement && agreement.rate.type !== 'Empty') && {
      key: 'worker_rate_agreement_id',
      value: linkRecords(workerAgreements, () => staffRoutes.workers.show(worker.id).rates, summarize),
    },
    clientAgreements.some(Boolean) && {
      key: 'client_rate_agreement_id',
      value: linkRecords(
        clientAgreements,
        () => staffRoutes.clients.show(location.client_id).rates,
        summarize,
      ),
    },
    {
      key: 'margin_formula_id',
      value: linkRecords(
        lines.map((line) => line.calculated_client_rate.marginFormula),
        ({ id }) => staffRoutes.settings('marginFormulas').edit(id),
        ({ title }) => tt(title),
      ),
    },
  ])
}
