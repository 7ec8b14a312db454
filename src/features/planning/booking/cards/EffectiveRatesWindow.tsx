/*
 * Shows the worker, the date and an overview of the calculated rates of one prepared shift. It
 * takes the calculated results from the line and leaves its atoms unread, so typing another rate
 * in the table changes nothing here. The explanation of the rates itself is left to RatesOverview,
 * which gets both rates and the labor relation.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { RatesOverview } from '@/domain/rates/displays/RatesOverview'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import type { PreparedShiftLine } from '../createBookings'

/** How the rates that the rules gave for a shift came about; what was changed since doesn't count here. */
export function EffectiveRatesWindow({ info }: { info: PreparedShiftLine }) {
  const { t, attr } = useI18n('modules.bookings.create-bookings.effective-rates')
  const { formatDate } = useLocale()
  const { worker, shift, labor_relation, calculated_worker_rate, calculated_client_rate } = info
  // One on-call entry, in the worker's or the client's effective rates, is enough for the wider
  // window. Both lists are searched, because either may have such an entry without the other.
  const hasOnCallRates = [calculated_worker_rate, calculated_client_rate].some(({ effectiveRates }) =>
    effectiveRates.some(({ onCall }) => onCall),
  )
  return (
    <Window icon="coins" title={t('title')} size={hasOnCallRates ? 'xxl' : 'xl'}>
      <WindowSection>
        <Flex vertical gap={3}>
          <FieldRow>
            <FieldLayout label={attr('worker_id')}>
              <ReadOnlyValue label={getWorkerName(worker)} />
            </FieldLayout>
            <FieldLayout label={attr('date')}>
              <ReadOnlyValue label={formatDate(shift.date, { long: true })} />
            </FieldLayout>
          </FieldRow>
          <RatesOverview
            workerRate={calculated_worker_rate}
            clientRate={calculated_client_rate}
            laborRelation={labor_relation}
          />
        </Flex>
      </WindowSection>
    </Window>
  )
}
