/*
 * Gives a component the filter options of a model by its name. `useFilterOptions` picks a hook
 * from `tenantOptions`, runs it, and lets a list from `optionsByModel` take precedence over its
 * result. The hooks read attribute configurations and synced document or contract types, and join
 * the options built from them to the fixed ones. Their results are memoized, so the array stays
 * the same until one of its sources changes.
 */
import { useEffect, useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { useSyncResource } from '@/core/store/readers'
import { isAttributeListed } from '@/domain/attributes/policies'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import { modelIcons } from '@/ui/icons/modelIcons'
import {
  clientOptions,
  clientShiftOptions,
  jobOptions,
  locationOptions,
  optionsByModel,
  staffShiftOptions,
  workerOptions,
} from './fixedOptions'
import type { AppWithRules, FilterOption } from './option'
import {
  type AttributeTest,
  buildAttributeOptions,
  buildContractOptions,
  buildDocumentOptions,
  hasCommonValues,
} from './recordOptions'

type FilterOptions = readonly FilterOption[]

interface WorkerFilterSettings {
  /** Where the worker is found in the record that is filtered. */
  prefix?: string
  /** Whose own app goes by the filter too: fields that it doesn't hold are marked. */
  usedBy?: AppWithRules
}

/**
 * Serves both the worker screen, without a prefix, and the shift options, with the prefix
 * `worker`. The settings are taken apart before `useMemo`, so a caller may pass a new object on
 * each render without causing a rebuild.
 */
function useWorkerFilterOptions({ prefix, usedBy }: WorkerFilterSettings = {}): FilterOptions {
  const configuration = useAttributeConfiguration('Worker')
  const documentTypes = useSyncResource('documentTypes')
  return useMemo(
    () => [
      ...(prefix
        ? workerOptions.map((option) => ({ ...option, key: `${prefix}.${option.key}`, group: prefix }))
        : workerOptions),
      ...buildAttributeOptions({ configuration, group: prefix, usedBy }),
      ...buildDocumentOptions({
        documentTypes,
        model: 'Worker',
        icon: modelIcons.document.icon,
        prefix,
      }),
    ],
    [configuration, documentTypes, prefix, usedBy],
  )
}

interface ShiftFilterSettings extends Pick<WorkerFilterSettings, 'usedBy'> {
  includeLocationAndClientAttributes?: boolean
  includeJobAttributes?: boolean
  /** Also all else that workers are filtered by. */
  includeWorkerAttributes?: boolean
  /** Which custom attributes are offered; not asked for those of workers. */
  filterAttributes?: AttributeTest
}

/**
 * A `Record` over `UserType`, so that a new type of user doesn't compile until its shift options
 * are decided on.
 */
const shiftOptionsByUser: Record<UserType, FilterOptions> = {
  Staff: staffShiftOptions,
  Client: clientShiftOptions,
  Worker: [],
}

/**
 * `filterAttributes` is a dependency of the memo: pass a function with a stable identity, as the
 * default is, or the options are rebuilt on every render.
 */
function useShiftFilterOptions({
  includeLocationAndClientAttributes,
  includeJobAttributes,
  includeWorkerAttributes,
  filterAttributes: filter = hasCommonValues,
  usedBy,
}: ShiftFilterSettings = {}): FilterOptions {
  // Without a signed-in user the narrowest case applies: no fixed options, and only attributes
  // that are listed for a worker.
  const userType = useAuthContext()?.user?.type ?? 'Worker'
  const ofShift = useAttributeConfiguration('Shift')
  // The hook is called with `undefined` instead of being skipped, because React needs the same
  // hooks in the same order on each render, also when the setting changes.
  const ofLocation = useAttributeConfiguration(includeLocationAndClientAttributes ? 'Location' : undefined)
  const ofClient = useAttributeConfiguration(includeLocationAndClientAttributes ? 'Client' : undefined)
  const ofJob = useAttributeConfiguration(includeJobAttributes ? 'Job' : undefined)
  // Also runs when `includeWorkerAttributes` is off, for the same reason; the result is then left
  // out below.
  const ofWorker = useWorkerFilterOptions({ prefix: 'worker', usedBy })
  return useMemo(() => {
    // An attribute must pass the caller's test and be listed for the current user. This differs
    // from `usedBy`, which doesn't remove an option but marks it with `unfitFor`.
    const isOffered: AttributeTest = (attribute) =>
      filter(attribute) &&
      isAttributeListed(attribute, { userType, hideAttributesOnlyWithRelationship: false })
    const shared = { filter: isOffered, usedBy }
    return [
      ...shiftOptionsByUser[userType],
      ...buildAttributeOptions({ ...shared, configuration: ofShift }),
      ...buildAttributeOptions({ ...shared, configuration: ofLocation, group: 'location' }),
      ...buildAttributeOptions({ ...shared, configuration: ofClient, group: 'client' }),
      ...buildAttributeOptions({ ...shared, configuration: ofJob, group: 'job' }),
      ...(includeWorkerAttributes ? ofWorker : []),
    ]
  }, [userType, ofShift, ofLocation, ofClient, ofJob, ofWorker, includeWorkerAttributes, filter, usedBy])
}

function useJobFilterOptions(): FilterOptions {
  const configuration = useAttributeConfiguration('Job')
  return useMemo(
    () => [...jobOptions, ...buildAttributeOptions({ configuration, filter: hasCommonValues })],
    [configuration],
  )
}

/**
 * `fixedOptions` is a dependency too, so it should be a constant of a module and not a list made
 * during render.
 */
function usePlaceFilterOptions(model: 'Client' | 'Location', fixedOptions: FilterOptions): FilterOptions {
  const configuration = useAttributeConfiguration(model)
  const documentTypes = useSyncResource('documentTypes')
  return useMemo(
    () => [
      ...fixedOptions,
      ...buildAttributeOptions({ configuration }),
      ...buildDocumentOptions({ documentTypes, model }),
    ],
    [fixedOptions, configuration, documentTypes, model],
  )
}

const useClientFilterOptions = (): FilterOptions => usePlaceFilterOptions('Client', clientOptions)

const useLocationFilterOptions = (): FilterOptions => usePlaceFilterOptions('Location', locationOptions)

function useContractFilterOptions(): FilterOptions {
  const contractTypes = useSyncResource('contractTypes')
  return useMemo(() => buildContractOptions(contractTypes), [contractTypes])
}

export type FilterSettings = WorkerFilterSettings & ShiftFilterSettings

/**
 * Only the hooks for `Worker` and `Shift` read the settings; the others take no parameters and
 * ignore them.
 */
const tenantOptions: Record<string, (settings?: FilterSettings) => FilterOptions> = {
  Worker: useWorkerFilterOptions,
  Shift: useShiftFilterOptions,
  Location: useLocationFilterOptions,
  Client: useClientFilterOptions,
  Contract: useContractFilterOptions,
  Job: useJobFilterOptions,
}

/**
 * Widened to string keys, so that it can be looked up by any model name; a missing one gives
 * `undefined`, which the `??` below relies on.
 */
const fixedOptions: Record<string, FilterOptions> = optionsByModel

const noOptions: FilterOptions = []
const useNoOptions = () => noOptions

/** What records of a model can be filtered by. A component asks for one and the same model all its life. */
export function useFilterOptions(model: string, settings?: FilterSettings): FilterOptions {
  // The hooks behind these names call different numbers of React hooks, so a model that changed
  // between renders would break React's hook order.
  const useTenantOptions = tenantOptions[model] ?? useNoOptions
  const ofTenant = useTenantOptions(settings)
  const options = fixedOptions[model] ?? ofTenant
  // Compares identity, not length. `ShiftAlert` has an empty list of its own and a `Contract`
  // without contract types gets a new empty array, so neither warns; a name in neither table ends
  // up with `noOptions` itself and does.
  const isUnknown = options === noOptions
  // In an effect, so that rendering again with the same model doesn't repeat the warning.
  useEffect(() => {
    if (isUnknown) console.warn(`useFilterOptions not implemented for "${model}"`)
  }, [isUnknown, model])
  return options
}
