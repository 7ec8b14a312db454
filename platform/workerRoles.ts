/*
 * Keeps role_ids of workers in step with the filters of roles, by listening to the changes of the
 * database. A change of a role or document type goes over all workers, one of a document over its
 * owner, and one of a worker over that worker, provided the write left the roles alone.
 */
import type { Document } from '@/domain/records/documents'
import type { Worker } from '@/domain/records/people'
import type { Database } from './database'
import { compileRule } from './server/records/query'
import { modelClassOf } from './tables'

/** Gives the workers the roles whose filter they fit, whenever either of the two changes, or what papers need. */
export function keepWorkerRoles(database: Database): void {
  const assignRoles = (workers: readonly Worker[]) => {
    // Roles without a filter stay out of the map, which marks them as given by hand. An archived
    // role with a filter stays in and fits nobody, so workers lose it.
    const filters = new Map(
      database
        .all('roles')
        .flatMap(({ id, is_archived, worker_filter }) =>
          worker_filter
            ? [[id, is_archived ? () => false : compileRule(database, 'workers', worker_filter)] as const]
            : [],
        ),
    )
    for (const worker of workers) {
      const given = worker.role_ids.filter((id) => !filters.has(id))
      const fitting = [...filters].flatMap(([id, fits]) => (fits(worker) ? id : []))
      // Order makes no difference. With role_ids [1, 2], where 2 has a filter that no longer fits,
      // one role is left of two, so the worker is written.
      const isSame =
        given.length + fitting.length === worker.role_ids.length &&
        fitting.every((id) => worker.role_ids.includes(id))
      if (!isSame) database.update('workers', worker.id, { role_ids: [...given, ...fitting] })
    }
  }

  database.onChange(({ table, record, before }) => {
    if (table === 'roles' || table === 'documentTypes') assignRoles(database.all('workers'))
    if (table === 'documents') {
      const { model_type, model_id } = record as Document
      const owner = model_type === modelClassOf('workers') ? database.find('workers', model_id) : undefined
      if (owner) assignRoles([owner])
    }
    const worker = table === 'workers' ? database.find('workers', record.id) : undefined
    // roles that are written themselves stay until something else changes
    const areLeft = before ? (before as Worker).role_ids === worker?.role_ids : !worker?.role_ids.length
    if (worker && areLeft) assignRoles([worker])
  })
}
