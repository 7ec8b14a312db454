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
} from './relations'

/** The stored records of every resource of one store, by resource name. */
export type ResourceAtoms = { readonly [resource: string]: PrimitiveAtom<RecordsById> | undefined }

/** Screens share the store's values: while developing, one that changes them gets an error. */
export const protect = <Value extends object>(value: Value): Value =>
  import.meta.env?.DEV ? Object.freeze(value) : value

type Enrich = (stored: PlatformRecord) => PlatformRecord

/** One relation as it stands: the same object for as long as nothing has changed that it can find. */
interface Place {
  field: string
  sources: readonly unknown[]
  resolve: (owner: PlatformRecord) => Related
  /** Stands for the place where the place itself would keep all records of its time. */
  version: symbol
}

function createPlace(
  { relation, nested }: EnrichmentStep,
  atoms: ResourceAtoms,
  get: Getter,
  earlier: Place | undefined,
): Place {
  const read = (resource: string | undefined) => {
    const records = resource === undefined ? undefined : atoms[resource]
    return records && get(records)
  }
  const records = read(relation.resource)
  const pivots = read(relation.pivotResource)
  const enrich = nested && atoms[relation.resource] && get(getEnricherAtom(atoms, nested))
  const sources = [records, pivots, enrich]
  if (earlier && isSameValue(earlier.sources, sources)) return earlier

  const resolve = createResolver(relation, records, pivots)
  const { filter } = relation
  return {
    field: relation.name,
    sources,
    resolve: (owner) => {
      const related = resolve(owner)
      if (Array.isArray(related)) return protect(filter ? related.filter(filter) : related)
      return related && enrich ? enrich(related) : related
    },
    version: Symbol(relation.name),
  }
}

interface Copy {
  enriched: PlatformRecord
  /** Of the places that it was made with. */
  versions: readonly symbol[]
  /** What each place has found for the record. */
  related: Related[]
}

function placeRelated(
  stored: PlatformRecord,
  places: readonly Place[],
  related: readonly Related[],
): PlatformRecord {
  // spreading is several times slower here in some engines
  const enriched = Object.assign({} as Record<string, unknown>, stored)
  places.forEach(({ field }, index) => {
    if (related[index] !== undefined) enriched[field] = related[index]
  })
  return protect(enriched)
}

/** Holds the function that enriches the records of one place in the relation tree, each once. */
function createEnricherAtom(atoms: ResourceAtoms, plan: EnrichmentPlan): Atom<Enrich> {
  const copies = new WeakMap<PlatformRecord, Copy>()
  let latest: readonly Place[] = []
  return atom((get) => {
    const places = plan.steps.map((step, index) => createPlace(step, atoms, get, latest[index]))
    latest = places
    const versions = places.map(({ version }) => version)
    let compared: readonly symbol[] = versions
    let changed: readonly number[] = []
    // most records were last enriched at the same moment
    const findChanged = (earlier: readonly symbol[]) => {
      if (earlier !== compared) {
        compared = earlier
        changed = [...versions.keys()].filter((index) => versions[index] !== earlier[index])
      }
      return changed
    }

    return (stored: PlatformRecord) => {
      const copy = copies.get(stored)
      if (!copy) {
        const related = places.map(({ resolve }) => resolve(stored))
        const enriched = placeRelated(stored, places, related)
        copies.set(stored, { enriched, versions, related })
        return enriched
      }
      if (copy.versions !== versions) {
        // the earlier copy stays when it shows nothing that has changed, so that its readers stay at rest
        let isSame = true
        for (const index of findChanged(copy.versions)) {
          const value = places[index]!.resolve(stored)
          if (isSameValue(value, copy.related[index])) continue
          copy.related[index] = value
          isSame = false
        }
        copy.versions = versions
        if (!isSame) copy.enriched = placeRelated(stored, places, copy.related)
      }
      return copy.enriched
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
}: EnrichmentSource & { models: Iterable<PlatformRecord> }): PlatformRecord[] {
  const enrich = getEnricher(source)
  return measure('Sync', `Enriching ${source.resource}`, () => Array.from(models, enrich))
}
