import { type Atom, atom, type Getter, type PrimitiveAtom } from 'jotai'
import { measure } from '../util/diagnostics'
import { isSameValue } from '../util/lists'
import type { PlatformRecord } from './record'
import {
  createResolver,
  type EnrichmentPlan,
  type EnrichmentStep,
  planEnrichment,
  type RecordsById,
  type Related,
  readProperty,
} from './relations'

/** The stored records of every resource of one store, by resource name. */
export type ResourceAtoms = { readonly [resource: string]: PrimitiveAtom<RecordsById> | undefined }

/** Screens share the store's values: while developing, one that changes them gets an error. */
export const protect = <Value extends object>(value: Value): Value =>
  import.meta.env?.DEV ? Object.freeze(value) : value

type Enrich = (stored: PlatformRecord) => PlatformRecord
type Place = [field: string, resolve: (owner: PlatformRecord) => Related]

function createPlace({ relation, nested }: EnrichmentStep, atoms: ResourceAtoms, get: Getter): Place {
  const read = (resource: string | undefined) => {
    const records = resource === undefined ? undefined : atoms[resource]
    return records && get(records)
  }
  const resolve = createResolver(relation, read(relation.resource), read(relation.pivotResource))
  const enrich = nested && atoms[relation.resource] && get(getEnricherAtom(atoms, nested))
  const { filter } = relation
  return [
    relation.name,
    (owner) => {
      const related = resolve(owner)
      if (Array.isArray(related)) return protect(filter ? related.filter(filter) : related)
      return related && enrich ? enrich(related) : related
    },
  ]
}

/** Gives the earlier copy again when nothing that it shows has changed, so that its readers stay at rest. */
function enrich(
  stored: PlatformRecord,
  places: Place[],
  earlier: PlatformRecord | undefined,
): PlatformRecord {
  const values = places.map(([field, resolve]) => resolve(stored) ?? readProperty(stored, field))
  if (earlier && places.every(([field], index) => isSameValue(readProperty(earlier, field), values[index]))) {
    return earlier
  }
  // spreading is several times slower here in some engines
  const enriched = Object.assign({} as Record<string, unknown>, stored)
  places.forEach(([field], index) => {
    if (values[index] !== undefined) enriched[field] = values[index]
  })
  return protect(enriched)
}

/** Holds the function that enriches the records of one place in the relation tree, each once. */
function createEnricherAtom(atoms: ResourceAtoms, plan: EnrichmentPlan): Atom<Enrich> {
  const copies = new WeakMap<PlatformRecord, { enriched: PlatformRecord; places: Place[] }>()
  return atom((get) => {
    const places = plan.steps.map((step) => createPlace(step, atoms, get))
    return (stored: PlatformRecord) => {
      const copy = copies.get(stored)
      if (copy?.places === places) return copy.enriched
      const enriched = enrich(stored, places, copy?.enriched)
      copies.set(stored, { enriched, places })
      return enriched
    }
  })
}

const enricherAtoms = new WeakMap<ResourceAtoms, Map<EnrichmentPlan, Atom<Enrich>>>()

function getEnricherAtom(atoms: ResourceAtoms, plan: EnrichmentPlan): Atom<Enrich> {
  const known = enricherAtoms.get(atoms) ?? new Map<EnrichmentPlan, Atom<Enrich>>()
  const enricherAtom = known.get(plan) ?? createEnricherAtom(atoms, plan)
  enricherAtoms.set(atoms, known.set(plan, enricherAtom))
  return enricherAtom
}

interface EnrichmentSource {
  atoms: ResourceAtoms
  resource: string
  get: Getter
}

/** The function that gives a record of the resource with its related records in place. */
export function getEnricher({ atoms, resource, get }: EnrichmentSource): Enrich {
  const plan = planEnrichment(resource)
  return plan ? get(getEnricherAtom(atoms, plan)) : (stored) => stored
}

/** The given records of one resource with their related records in place. */
export function enrichRecords({
  models,
  ...source
}: EnrichmentSource & { models: RecordsById }): RecordsById {
  const enrich = getEnricher(source)
  return measure(
    'Sync',
    `Enriching ${source.resource}`,
    () => new Map(Array.from(models, ([id, model]) => [id, enrich(model)])),
  )
}
