/*
 * Lists alerts as cards, for all shifts or just for some, and opens the one that is clicked in a
 * window over the list. useAlertsAbout picks and sorts the alerts from the store, toCard turns
 * each into a card, and the id of the open one is the sole state kept here.
 */
import { orderBy } from 'es-toolkit'
import { type ComponentProps, useMemo, useState } from 'react'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { Shift, ShiftAlert } from '@/domain/records/shifts'
import { type Card, CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { ShiftAlertDetails } from './ShiftAlertDetails'

/**
 * The other props go on to CardList; items is left out because the cards are made here.
 */
interface ShiftAlertsListProps extends Omit<ComponentProps<typeof CardList>, 'items'> {
  /** Leaves out the alerts that are about none of them. */
  shifts?: readonly Pick<Shift, 'id'>[]
  /** Shows what was sent, in place of how long ago. */
  showMessages?: boolean
}

const namespace = 'modules.shift-alerts.list'

/** The alerts that were sent, the newest first; each opens in a window. */
export function ShiftAlertsList({ shifts, showMessages = false, ...list }: ShiftAlertsListProps) {
  const { t, tt, word } = useI18n(namespace)
  const { formatAgo, formatDateTime } = useLocale()
  // how long ago something was goes on while the page is open
  useThisMinute()
  const alerts = useAlertsAbout(shifts)
  const [openId, setOpenId] = useState<ShiftAlert['id']>()
  // Only the id is kept and the alert is looked up on each render, so the window shows the current
  // record. If the alert drops out of the list, nothing is found and the window goes away.
  const openAlert = alerts.find(({ id }) => id === openId)

  // With showMessages the message is the title and the full date moves to the meta line; otherwise
  // the title is how long ago it was sent, and the meta line is empty. Missing recipients count as
  // 0.
  const toCard = ({ id, message, created_at, recipients = [], shift_ids }: ShiftAlert): Card => ({
    id,
    icon: modelIcons.shiftAlert.icon,
    title: showMessages ? <SmallText>{tt(message)}</SmallText> : created_at && formatAgo(created_at),
    meta: showMessages ? [{ key: 'sent', icon: 'envelope', label: formatDateTime(created_at) }] : [],
    labels: [
      {
        key: 'workers',
        icon: modelIcons.worker.icon,
        label: word('x-workers', { count: recipients.length }),
      },
      { key: 'shifts', icon: modelIcons.shift.icon, label: word('x-shifts', { count: shift_ids.length }) },
    ],
    onClick: () => setOpenId(id),
  })

  // The message for an empty list stands before the spread, so a caller may replace it; items
  // stands after it and can't be replaced.
  return (
    <>
      <CardList noContentMessage={t('no-alerts-yet')} {...list} items={alerts.map(toCard)} />
      {openAlert && (
        <Modal enableClickOnBlockerToClose onClose={() => setOpenId(undefined)}>
          <Window
            size="xl"
            icon={modelIcons.shiftAlert.icon}
            title={t('modal-title', { at: formatDateTime(openAlert.created_at) })}
          >
            <ShiftAlertDetails alert={openAlert} inWindow />
          </Window>
        </Modal>
      )}
    </>
  )
}

/**
 * Without shifts every alert is listed, but an empty list of shifts gives none, as its set is
 * there and matches nothing. One shared shift is enough: an alert for shifts 1 and 2 is listed for
 * shift 2 alone.
 */
function useAlertsAbout(shifts: ShiftAlertsListProps['shifts']): ShiftAlert[] {
  const alerts = useSyncResource('shiftAlerts')
  // Keep shifts in a memo at the caller: a new array on each render would filter and sort again
  // each time.
  return useMemo(() => {
    const ids = shifts && new Set(shifts.map(({ id }) => id))
    const listed = ids ? alerts.filter(({ shift_ids }) => shift_ids.some((id) => ids.has(id))) : alerts
    // The dates are compared as text, which puts them in order of time as long as they are written
    // from year to second. An alert without a date counts as the lowest text and so ends up last.
    return orderBy(listed, [({ created_at }) => created_at ?? ''], ['desc'])
  }, [alerts, shifts])
}
