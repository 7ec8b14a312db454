/*
 * Shows one worker who reacted to the request: name, number of shifts, time of the latest
 * reaction, rate and, if the reaction no longer stands, what became of it. Whether the worker is
 * active steers most of it: the link, which reactions are counted and whether useOutcome looks for
 * an outcome. An inactive account is a separate matter, with a notice of its own. The request
 * comes from the context, so the item has to be drawn within its provider.
 */
import { uniqBy } from 'es-toolkit'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { ShiftStatus } from '@/domain/enums/shifts'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { isUnconfirmedOptation } from '@/domain/shifts/rules'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { ClientRateLabel } from '../booking/ClientRateLabel'
import { type ClientRequest, findAccountNotice, type RequestWorker } from './model/clientRequest'
import { useClientRequestContext } from './model/context'
import { useNameOfCandidate } from './model/useNameOfCandidate'
import { findBookedShift } from './model/workerChoice'

interface OptatedWorkerItemProps {
  worker: RequestWorker
  /** Gives the page of their reaction. */
  uri: ClientRequest['clientUri']['showOptation']
}

/** A worker who reacted to the request around it. */
export function OptatedWorkerItem({ worker, uri }: OptatedWorkerItemProps) {
  const { word } = useI18n()
  const { formatAgo } = useLocale()
  // how long ago something was goes on while the page is open
  useThisMinute()
  const { request } = useClientRequestContext()
  const nameOf = useNameOfCandidate(request.location)
  // Clients whose contact has this flag get no rate at all; without a contact or flags the rate is
  // shown.
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  const { optations, activeOptations, isActive, accountIsActive } = worker
  const outcome = useOutcome(worker)
  // For an active worker the outcome is false, and so is this. It keeps the account notice away
  // from someone who already has a place.
  const isBooked = outcome && outcome.key === 'booked'
  // who withdrew and responded again still wants the shift once
  const shiftCount = uniqBy(isActive ? activeOptations : optations, ({ shift_id }) => shift_id).length
  // Taken from all reactions, also the withdrawn ones. The times are sorted as text, and the last
  // is the newest; if no reaction has a time, this is undefined and the entry is left out.
  const newest = compact(optations.map(({ created_at }) => created_at))
    .sort()
    .at(-1)
  // Someone active with an inactive account looks disabled but keeps the link to the reaction, and
  // gets the notice. Someone whose reaction no longer stands has no link.
  return (
    <CardListItem
      title={nameOf(worker)}
      avatar={worker.user}
      isDisabled={!isActive || !accountIsActive}
      linkTo={isActive ? uri(worker) : undefined}
      body={!accountIsActive && !isBooked && <AccountNotice worker={worker} />}
      meta={[
        {
          key: 'optations',
          icon: modelIcons.optation.icon,
          label: word('x-shifts', { count: shiftCount }),
        },
        newest && { key: 'at', icon: 'clock', label: formatAgo(newest) },
        !hidesRates && {
          key: 'rate',
          icon: 'coins',
          label: <ClientRateLabel worker={worker} shift={request.shifts} />,
        },
        outcome,
      ]}
    />
  )
}

/** Why someone can't be booked any more; of a shift for several people, who has a place stays in sight. */
function useOutcome({ id, optations, isActive }: RequestWorker): MetaEntry {
  const { t, word } = useI18n('client.requests.details.optation')
  const nameStatus = useEnumLabel(ShiftStatus)
  const shifts = useSyncResource('shifts')
  // The checks below go from strong to weak, and the first that fits wins. Whoever can still be
  // booked has no outcome, and false leaves the entry out of the list.
  if (isActive) return false
  // Being booked goes before the reasons for cancelling: one booked shift among the reactions is
  // enough, even if the others were turned down.
  if (optations.some(({ shift_id }) => findBookedShift({ shiftId: shift_id, workerId: id }, shifts))) {
    return { key: 'booked', ...modelIcons.booking, label: nameStatus('Booked') }
  }
  if (optations.some(isUnconfirmedOptation)) {
    return { key: 'unconfirmed', icon: 'hourglass', label: t('unconfirmed') }
  }
  // Only the first reaction decides between rejected and cancelled. Any other reason, or none,
  // reads as cancelled.
  return optations[0]?.cancel_reason === 'CancelledByClient'
    ? { key: 'rejected', icon: 'thumbs-down', color: 'danger', label: word('rejected') }
    : { key: 'cancelled', icon: 'trash', label: word('cancelled') }
}

function AccountNotice({ worker }: Pick<OptatedWorkerItemProps, 'worker'>) {
  // What is wrong with the account becomes part of the translation key, so each value that
  // findAccountNotice can give needs a title and a description there.
  const { t } = useI18n(`client.requests.details.optation.${findAccountNotice(worker)}`)
  return (
    <Tooltip
      title={t('title')}
      label={t('description')}
      trigger={<IconLabel icon="exclamation-triangle" color="warning" label={t('title')} />}
    />
  )
}
