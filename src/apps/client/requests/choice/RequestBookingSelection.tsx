/*
 * Lists the shifts of a request with a choice of workers for each, under a select that fills in
 * one worker everywhere at once. Both ways of choosing meet in the request's context: the select
 * calls selectAllShiftsForWorker, and the choice per shift reads what that wrote. It therefore has
 * to be drawn inside a ClientRequestProvider.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { DrawnWhenNear } from '@/ui/layout/DrawnWhenNear'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Select } from '@/ui/select/Select'
import type { ClientRequest } from '../model/clientRequest'
import { useClientRequestContext } from '../model/context'
import { useNameOfCandidate } from '../model/useNameOfCandidate'
import { ShiftWorkerChoice } from './ShiftWorkerChoice'

interface RequestBookingSelectionProps {
  request: ClientRequest
}

/** The choice of workers for all shifts of a request. */
export function RequestBookingSelection({ request }: RequestBookingSelectionProps) {
  const { t } = useI18n('client.requests.select-workers')
  // The first 30 shifts, index 0 to 29, are drawn at once; DrawnWhenNear handles the rest, so that
  // a long request doesn't start with a select for every shift.
  return (
    <Flex vertical gap={3} fontSize={2}>
      <Markdown source={t(request.optatedWorkers.length ? 'intro' : 'no-workers')} />
      {request.optatedWorkers.length > 0 && <WorkerForAllShifts request={request} />}
      {request.shifts.map((shift, index) => (
        <DrawnWhenNear key={shift.id} height={100} atOnce={index < 30}>
          <ShiftWorkerChoice shift={shift} />
        </DrawnWhenNear>
      ))}
    </Flex>
  )
}

/** Holds no value: it puts a worker on every shift that they want. */
function WorkerForAllShifts({ request: { activeOptatedWorkers, location } }: RequestBookingSelectionProps) {
  const { t } = useI18n('client.requests.select-workers')
  const { selectAllShiftsForWorker } = useClientRequestContext()
  const nameOf = useNameOfCandidate(location)
  // The value stays null, so the same worker can be picked again after single shifts were changed.
  // The count beside a name is the number of active responses, and an empty pick is ignored.
  return (
    <Select<RecordId | null>
      icon={modelIcons.worker.icon}
      iconColor="primary"
      placeholder={t('select-all-for-worker')}
      options={activeOptatedWorkers.map((worker) => ({
        value: worker.id,
        label: nameOf(worker),
        avatarForUser: worker.user,
        count: worker.activeOptations.length,
      }))}
      value={null}
      onChange={(workerId) => workerId && selectAllShiftsForWorker(workerId)}
    />
  )
}
