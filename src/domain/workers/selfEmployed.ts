import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Worker } from '@/domain/records/people'
import { useLaborRelations } from '@/domain/store/tenantSettings'

type Earner = Pick<Worker, 'is_self_employed'>

/** Where an agency works with one labour relation only, it is everybody's: nobody has said so of each worker. */
export const isSelfEmployed = ({ is_self_employed }: Earner, relations: readonly LaborRelation[]): boolean =>
  relations.length === 1 ? relations[0] === 'SelfEmployed' : is_self_employed

export function useIsSelfEmployed(worker: Earner | null | undefined): boolean {
  const relations = useLaborRelations()
  return Boolean(worker && isSelfEmployed(worker, relations))
}
