import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Worker } from '@/domain/records/people'
import { useLaborRelations } from '@/domain/store/tenantSettings'

type Earner = Pick<Worker, 'is_self_employed'>

/**
 * Where an agency works with self-employed people only, everybody is: nobody has said so of each worker. Who is
 * stays so when it goes on with employees only: their work is still to be paid.
 */
export const isSelfEmployed = ({ is_self_employed }: Earner, relations: readonly LaborRelation[]): boolean =>
  is_self_employed || (relations.length === 1 && relations[0] === 'SelfEmployed')

export function useIsSelfEmployed(worker: Earner | null | undefined): boolean {
  const relations = useLaborRelations()
  return Boolean(worker && isSelfEmployed(worker, relations))
}
