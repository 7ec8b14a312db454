/*
 * Keeps the workers that staff have in mind for a shift, in worker_ids_in_concept. Saving replaces
 * the list of a selected shift once checkWorkers has passed it. Removing takes one worker out of
 * several shifts without that check, so it also works on shifts that are no longer open.
 */
import { xor } from 'es-toolkit'
import { z } from 'zod'
import { getWorkerName } from '@/core/titles/personName'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { refuse } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { describeShift } from './bookingRules'

const selectionRequest = z.object({
  selection: z.array(z.object({ shift_id: z.number(), worker_ids: z.array(z.number()).readonly() })),
})

/** Refuses workers who can't be in concept on a shift. */
function checkWorkers(context: ActionContext, shift: Shift, workerIds: readonly number[]): void {
  const described = describeShift(context, shift)
  if (!isOpenShift(shift)) throw refuse(422, `De ${described} staat niet meer open.`)
  // The size of the set reveals duplicates: [4, 4] has size 1 against length 2. A shift without a
  // number of workers counts as needing one.
  if (new Set(workerIds).size < workerIds.length || workerIds.length > (shift.number_of_workers ?? 1)) {
    throw refuse(422, `Voor de ${described} zijn meer kandidaten gekozen dan er nodig zijn.`)
  }
  for (const id of workerIds) {
    const worker = requireRecord(context, 'workers', id)
    if (worker.role_ids.includes(shift.role_id)) continue
    const name = getWorkerName({ id, user: context.database.find('users', worker.user_id) })
    throw refuse(422, `${name} heeft niet de rol van de ${described}.`)
  }
}

export const planningActions: ActionTable = {
  save_planning_selection_as_concept: defineAction(['Staff'], selectionRequest, ({ selection }, context) => {
    for (const { shift_id, worker_ids } of selection) {
      const shift = requireRecord(context, 'shifts', shift_id)
      // nobody is troubled about a shift that they leave as it is
      if (!xor(worker_ids, shift.worker_ids_in_concept ?? []).length) continue
      // Reached when the lists differ in at least one worker: [3, 5] against [5, 3] leaves nothing
      // in xor, so that shift is passed over even if it is no longer open.
      checkWorkers(context, shift, worker_ids)
      context.database.update('shifts', shift_id, { worker_ids_in_concept: [...worker_ids] })
    }
    return undefined
  }),
  remove_worker_from_concept: defineAction(
    ['Staff'],
    z.object({ worker_id: z.number(), shift_ids: z.array(z.number()).min(1).readonly() }),
    ({ worker_id, shift_ids }, context) => {
      // Looks up the shifts before changing one, so an unknown number is refused with nothing
      // written.
      const shifts = shift_ids.map((id) => requireRecord(context, 'shifts', id))
      for (const { id, worker_ids_in_concept } of shifts) {
        const others = worker_ids_in_concept?.filter((each) => each !== worker_id)
        context.database.update('shifts', id, { worker_ids_in_concept: others })
      }
      return undefined
    },
  ),
}
