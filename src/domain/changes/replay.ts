import { sortBy } from 'es-toolkit'
import type { ModelChange } from '@/domain/records/messages'

/** The old and the new value of each attribute that changed, with an id that rises through the history. */
export type AttributeChange = Pick<ModelChange, 'id' | 'changes'>

type Side = 'before' | 'after'

function withValues<Model extends object>(record: Model, { changes }: AttributeChange, side: Side): Model {
  if (!changes) return record
  const values = Object.entries(changes).map(([name, [before, after]]) => [
    name,
    side === 'before' ? before : after,
  ])
  return { ...record, ...Object.fromEntries(values) }
}

/** The record as it stood after the change. */
export const applyModelChange = <Model extends object>(record: Model, change: AttributeChange): Model =>
  withValues(record, change, 'after')

/** The record as it stood before the oldest of the changes. */
export const rewindModelChanges = <Model extends object>(
  record: Model,
  changes: readonly AttributeChange[] | null | undefined,
): Model =>
  sortBy(changes ?? [], ['id']).reduceRight((state, change) => withValues(state, change, 'before'), record)

type ModelTest<Model> = Partial<Model> | ((state: Model) => boolean)

/** The first state in the record's history that meets the test or has the given values. */
export function findFirstModelState<Model extends object>(
  record: Model & { changes?: readonly AttributeChange[] | null },
  test: ModelTest<Model>,
): Model | false {
  const isMet = (state: Model) =>
    typeof test === 'function'
      ? test(state)
      : Object.entries(test).every(([name, value]) => state[name as keyof Model] === value)

  let state = rewindModelChanges(record, record.changes)
  for (const change of sortBy(record.changes ?? [], ['id'])) {
    if (isMet(state)) return state
    state = applyModelChange(state, change)
  }
  return isMet(state) && state
}
