/*
 * Shows one shift of a request as a card, with a select of the workers who can be chosen for it,
 * or else the reason why there are none. The choice lives in an atom per shift id, taken from the
 * request's context, so it is shared with the select for all shifts and with the booking button.
 * The number of places decides whether one worker or several can be picked.
 */
import styled from '@emotion/styled'
import { useAtom } from 'jotai'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { ClientOpenShift } from '@/domain/clients/currentClient'
import { ShiftCommentsBadge } from '@/domain/labels/ShiftCommentsBadge'
import { useOnCallMeta } from '@/domain/labels/useOnCallMeta'
import type { RecordId } from '@/domain/records/values'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { isUnconfirmedOptation } from '@/domain/shifts/rules'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { ClientRateLabel } from '../../booking/ClientRateLabel'
import type { RequestWorker } from '../model/clientRequest'
import { useClientRequestContext } from '../model/context'
import { useNameOfCandidate } from '../model/useNameOfCandidate'
import { countPlaces } from '../model/workerChoice'

interface ShiftWorkerChoiceProps {
  shift: ClientOpenShift
}

/** Whom the client wants for a shift, out of the workers who want it. */
export function ShiftWorkerChoice({ shift }: ShiftWorkerChoiceProps) {
  const { t } = useI18n('client.requests.select-workers')
  const { formatDate } = useLocale()
  const { request } = useClientRequestContext()
  const tellOnCall = useOnCallMeta()
  const places = countPlaces(shift)
  // The body and the select exclude each other: both depend on whether the shift has workers with
  // active responses.
  return (
    <CardListItem
      icon={modelIcons.shift.icon}
      title={
        <Flex gap={2} wrap>
          {formatDate(shift.date)}
          <span>
            <IconGlyph icon="clock" color="muted" /> {formatShiftTimes(shift)}
          </span>
          <ShiftCommentsBadge shift={shift} />
        </Flex>
      }
      meta={[
        tellOnCall(shift),
        places > 1 && { key: 'number-of-workers', icon: 'users', label: String(places) },
      ]}
      body={!shift.workersWithActiveOptations.length && t(explainNoWorkers(shift, request.optatedWorkers))}
    >
      {shift.workersWithActiveOptations.length > 0 && (
        <FullWidth>
          <WorkerSelect shift={shift} />
        </FullWidth>
      )}
    </CardListItem>
  )
}

/** Newcomers may respond before the agency has let them in; who has left stays out. */
function explainNoWorkers({ id, optations }: ClientOpenShift, workers: readonly RequestWorker[]): string {
  // Called only for a shift without workers to choose, so an active response found here belongs to
  // someone who can't be booked yet. It is looked up in the request's workers because the shift's
  // own list leaves them out.
  const isAwaited = ({ activeOptations, user }: RequestWorker) =>
    !user?.login_disabled && activeOptations.some(({ shift_id }) => shift_id === id)
  // The order sets the priority: a worker who is still awaited outweighs an unconfirmed response,
  // and that outweighs an expired one. The result is a translation key.
  if (workers.some(isAwaited)) return 'workers-not-validated'
  if (optations.some(isUnconfirmedOptation)) return 'reactions-unconfirmed'
  // who was booked on one of several places has not let go of the shift
  const hasExpired = optations.some(({ cancel_reason }) => cancel_reason !== 'WorkerBooked')
  // No responses at all, or only ones cancelled as WorkerBooked, give 'no-workers-available'. One
  // response with another reason, or with none, is enough for 'reactions-expired'.
  return hasExpired ? 'reactions-expired' : 'no-workers-available'
}

const FullWidth = styled.div`
  display: flex;
  align-self: stretch;
`

function WorkerSelect({ shift }: ShiftWorkerChoiceProps) {
  const { t } = useI18n('client.requests.select-workers')
  const { formatDate } = useLocale()
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  // Holds a list even for a shift with one place, so that both selects below and
  // selectAllShiftsForWorker can write to the same atom.
  const [workerIds, setWorkerIds] = useAtom(useClientRequestContext().atoms.workerIdsByShift(shift.id))
  const nameOf = useNameOfCandidate(shift.location)
  const options = shift.workersWithActiveOptations.map(
    (worker): SelectOption => ({
      value: worker.id,
      label: nameOf(worker),
      avatarForUser: worker.user,
      meta: [
        !hidesRates && {
          key: 'rate',
          icon: 'coins',
          label: <ClientRateLabel worker={worker} shift={shift} />,
        },
      ],
    }),
  )
  // who has withdrawn can't be chosen any more
  const chosen = workerIds.filter((id) => options.some(({ value }) => value === id))
  // Shared by both selects. The label names the date and times, because the selects of a request
  // would otherwise sound alike to a screen reader.
  const select = {
    options,
    nullable: true,
    placeholder: t('placeholder', { count: options.length }),
    'aria-label': `${formatDate(shift.date)}, ${formatShiftTimes(shift)}`,
  }
  const places = countPlaces(shift)
  // With 2 places the select takes up to two ids and hands over a list, or null when emptied,
  // which is stored as []. With one place only the first id is shown, and the picked id is wrapped
  // in a list again.
  return places > 1 ? (
    <Select<RecordId[]>
      {...select}
      multiple
      maxItems={places}
      value={chosen}
      onChange={(ids) => setWorkerIds(ids ?? [])}
    />
  ) : (
    <Select<RecordId | null>
      {...select}
      value={chosen[0] ?? null}
      onChange={(id) => setWorkerIds(compact([id]))}
    />
  )
}
