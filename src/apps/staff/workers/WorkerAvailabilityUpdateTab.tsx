/*
 * Takes staff through an availability update for one worker, in rounds. A round uses the worker's
 * open request if that has both dates, and otherwise asks for a period first. The dates then go to
 * the provider around the wizard, which can start the next round.
 */
import { useState } from 'react'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import { useFirstOpenAvailabilityRequest } from '../../worker/availability/openRequests'
import { AvailabilityUpdateProvider } from '../../worker/availability/wizard/AvailabilityUpdateProvider'
import {
  type AvailabilityPeriod,
  AvailabilityUpdateStartForm,
} from '../../worker/availability/wizard/AvailabilityUpdateStartForm'
import { AvailabilityUpdateWizard } from '../../worker/availability/wizard/AvailabilityUpdateWizard'

/** Fills in a worker's availability on their behalf. */
export function WorkerAvailabilityUpdateTab({ worker }: { worker: Worker }) {
  // The number serves as the key of the round, so raising it mounts a new one: the chosen period
  // is dropped and the open request is looked up afresh.
  const [round, setRound] = useState(0)
  return <AvailabilityUpdateRound key={round} worker={worker} onRestart={() => setRound(round + 1)} />
}

function AvailabilityUpdateRound({ worker, onRestart }: { worker: Worker; onRestart: () => void }) {
  const openRequest = useFirstOpenAvailabilityRequest(worker)
  const [period, setPeriod] = useState<AvailabilityPeriod>()
  // once it is answered it is open no more, while the thanks still show
  const [request] = useState(openRequest)
  // A chosen period replaces the request as a whole, so the two dates never come from different
  // sources.
  const { from_date, through_date } = period ?? request ?? {}
  const shiftTypeSet = useSyncModel('shiftTypeSets', request?.shift_type_set_id ?? period?.shift_type_set_id)
  if (!from_date || !through_date) {
    return <AvailabilityUpdateStartForm worker={worker} onComplete={setPeriod} />
  }
  return (
    <AvailabilityUpdateProvider
      worker={worker}
      request={request}
      shiftTypeSet={shiftTypeSet}
      fromDate={from_date}
      throughDate={through_date}
    >
      <AvailabilityUpdateWizard
        redirectTo={staffRoutes.workers.show(worker.id).workerCalendar}
        onRestart={onRestart}
      />
    </AvailabilityUpdateProvider>
  )
}
