/*
 * Puts the sources of a shift's rates beside the surcharge schedules that follow from them. The
 * salary houses come from the store by the ids on the shift, and `showSurcharges` turns house,
 * date and base rate into a schedule for worker and client alike. A side without a schedule leaves
 * no trace, heading included.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { SurchargesSchedule } from '@/domain/rates/displays/SurchargesSchedule'
import { getActiveVersion } from '@/domain/rates/rules/versions'
import type { AdditionalRates, SalaryHouse } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { ShiftRateSources } from './finances/ShiftRateSources'

/** For staff: the rates of a shift, where they come from, and what the surcharges of its date make of them. */
export function ShiftFinancesView({ shift }: { shift: Shift }) {
  const { t } = useI18n('modules.shift-inspector.finances')
  const marginFormula = useSyncModel('marginFormulas', shift.margin_formula_id)
  const workerHouse = useSyncModel('salaryHouses', shift.salary_house_id)
  const clientHouse = useSyncModel('salaryHouses', shift.client_salary_house_id)
  // The client's house is not tested: its schedule needs a client rate, and that rate alone
  // already gets past this line. The return must stay below the hooks, which have to run on every
  // render.
  if (!shift.worker_rate && !shift.client_rate && !marginFormula && !workerHouse) {
    return <NoContent message={t('no-content-yet')} />
  }
  const { date, worker_rate, worker_additional_rates, client_rate, client_additional_rates } = shift
  const workerSurcharges = showSurcharges(workerHouse, date, worker_rate, worker_additional_rates)
  const clientSurcharges = showSurcharges(clientHouse, date, client_rate, client_additional_rates)
  // The worker's heading appears only when both schedules do, to tell them apart; the client's
  // schedule has its heading even when it stands alone.
  return (
    <Grid columns={2} sm={1} gap={2}>
      <ShiftRateSources shift={shift} />
      <Flex vertical gap={2}>
        {workerSurcharges && clientSurcharges && (
          <PlainHeading element="h5" color="secondary">
            {t('worker-surcharges')}
          </PlainHeading>
        )}
        {workerSurcharges}
        {clientSurcharges && (
          <PlainHeading element="h5" color="secondary">
            {t('client-surcharges')}
          </PlainHeading>
        )}
        {clientSurcharges}
      </Flex>
    </Grid>
  )
}

/**
 * Called as a function, not rendered as a component, so that the caller can test the result: an
 * element would be truthy even if it rendered nothing.
 */
function showSurcharges(
  house: SalaryHouse | null,
  date: string,
  baseRate: Money | null | undefined,
  additionalRates: AdditionalRates | null | undefined,
) {
  const version = house && getActiveVersion(house, date)
  if (!version || !baseRate) return undefined
  return <SurchargesSchedule {...{ house, version, baseRate, additionalRates }} />
}
