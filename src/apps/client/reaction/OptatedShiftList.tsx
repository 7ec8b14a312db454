/*
 * Turns the shifts of a request into cards that tell the wanted ones from the rest. The shift ids
 * of the active answers decide which are wanted, and only those get rates. useRateMeta prepares
 * the rates for one worker and returns a function that the list calls for each wanted shift.
 */
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { mark } from '@/core/text/labelled'
import { useOnCallMeta } from '@/domain/labels/useOnCallMeta'
import type { Optation, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { type Card, CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { Text } from '@/ui/primitives/text/Text'
import { ClientRateLabel } from '../booking/ClientRateLabel'
import { useClientRates } from '../booking/useClientRates'
import { WorkerRateLabel } from './WorkerRateLabel'

interface OptatedShiftListProps {
  /** Of the request. */
  shifts: readonly Shift[]
  worker: Worker
  active: readonly Optation[]
  /** Also the shifts that the worker didn't choose. */
  showsAll: boolean
}

/** The shifts that a worker wants, with what they cost. */
export function OptatedShiftList({ shifts, worker, active, showsAll }: OptatedShiftListProps) {
  const { formatDate } = useLocale()
  // Hooks can't be called inside the map below, so this one and the next run once and give
  // functions to use there.
  const describeRates = useRateMeta(worker)
  const tellOnCall = useOnCallMeta()
  // Two answers to the same shift leave one id, and so one card.
  const wantedIds = new Set(active.map(({ shift_id }) => shift_id))
  const items = shifts
    .filter(({ id }) => showsAll || wantedIds.has(id))
    .map((shift): Card => {
      // Can be false only while showsAll is on, since the filter drops the other shifts otherwise.
      const isWanted = wantedIds.has(shift.id)
      return {
        key: shift.id,
        title: <Text muted={!isWanted}>{formatDate(shift.date)}</Text>,
        icon: isWanted ? modelIcons.optation.icon : 'calendar-times',
        color: isWanted ? 'success' : 'muted',
        meta: [
          { key: 'times', icon: 'clock', label: formatShiftTimes(shift) },
          tellOnCall(shift),
          ...(isWanted ? describeRates(shift) : []),
        ],
      }
    })
  return <CardList items={items} margin={0} />
}

/** What the client pays for the worker and, where the agency shows it, what the worker earns. */
function useRateMeta(worker: Worker): (shift: Shift) => MetaEntry[] {
  const { word } = useI18n()
  // Without a contact or the flag, the rates are shown.
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  const rates = useClientRates({ worker })
  return (shift) => {
    // Takes away both rates, also the one that the client pays.
    if (hidesRates) return []
    // Stays undefined while the rates are loading, after a failure, or when this shift has no row.
    const row =
      rates.state === 'success' ? rates.rates.find(({ shiftId }) => shiftId === shift.id) : undefined
    // The empty object leaves all three undefined, so without a row the worker's rate is left out.
    // The client's rate label is still there, as it gets the shift and not the row.
    const { mediationIsVisibleForClient, workerRate, workerVatRate } = row ?? {}
    // When a condition fails, a falsy value takes the place of the second entry.
    return [
      {
        key: 'client-rate',
        icon: 'coins',
        color: 'primary',
        label: <ClientRateLabel worker={worker} shift={shift} />,
      },
      mediationIsVisibleForClient &&
        workerRate &&
        workerVatRate && {
          key: 'worker-rate',
          icon: 'coins',
          color: 'secondary',
          label: (
            <>
              {word('worker')}
              {mark(':')}{' '}
              <WorkerRateLabel
                rate={{ baseRate: workerRate.withoutVat, vatRate: workerVatRate }}
                showPerHour
                showVatRate
              />
            </>
          ),
        },
    ]
  }
}
