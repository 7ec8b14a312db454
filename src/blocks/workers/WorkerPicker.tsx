/*
 * Offers the workers of the store in a select, each with details that help to choose the right
 * one. `useWorkerMeta` gives a function that describes a worker, and the picker combines its
 * result with name and avatar into sorted options. A choice comes back from the select as a bare
 * id, which is looked up again so that the caller gets the record too.
 */
import { useCallback, useMemo } from 'react'
import { distanceInKilometers, type GeoLocation, geoLocationToPoint } from '@/core/geo/distance'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { LaborRelation } from '@/domain/enums/people'
import { useEnumAttributes } from '@/domain/enums/useEnumAttributes'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'
import { sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'

interface WorkerPickerProps<Value> extends Omit<SelectProps<Value>, 'options' | 'onChange'> {
  /** Offers these workers only. */
  onlyIds?: readonly RecordId[] | null
  /**
   * Has no effect when `onlyIds` is given.
   */
  exceptIds?: readonly RecordId[] | null
  /** Says how far each worker lives from here. */
  showDistanceTo?: GeoLocation | null
  /** Only told of a worker who was chosen. */
  onChange?: (workerId: RecordId, worker: Worker) => void
}

/** A choice among workers, with what tells them apart: distance, labour relations and roles. */
export function WorkerPicker<Value = RecordId>({
  onlyIds,
  exceptIds,
  showDistanceTo,
  onChange,
  ...select
}: WorkerPickerProps<Value>) {
  const workers = useSyncResource('workers')
  const describe = useWorkerMeta(showDistanceTo)
  const nameOfWorker = useNameOfWorker()
  // Rebuilt when one of these changes identity. A caller that makes a new `onlyIds` array on each
  // render has all options described and sorted again each time.
  const options = useMemo(() => {
    // An empty `onlyIds` offers nobody, while null or undefined offers all but the exceptions.
    const isOffered = ({ id }: Worker) => (onlyIds ? onlyIds.includes(id) : !exceptIds?.includes(id))
    return sortByLabel(
      workers.filter(isOffered).map((worker) => ({
        value: worker.id,
        label: nameOfWorker(worker),
        avatarForUser: worker.user,
        meta: describe(worker),
      })),
    )
  }, [workers, onlyIds, exceptIds, describe, nameOfWorker])
  // Searches all workers, not just those offered, so that a value chosen earlier still gets its
  // name.
  const findWorker = (workerId: unknown) => workers.find(({ id }) => id === workerId)

  // A value that matches no worker, such as that of a cleared select, is not passed on: the caller
  // never gets an id without its record.
  function handleChange(workerId: unknown) {
    const worker = findWorker(workerId)
    if (worker) onChange?.(worker.id, worker)
  }

  // The order of the props matters: a caller may replace `getDisplayValue`, but not the options or
  // the change handler. A worker that the store doesn't hold is named by the id alone.
  return (
    <Select<Value>
      // a worker who was chosen before may no longer be offered
      getDisplayValue={(id) => nameOfWorker(findWorker(id) ?? { id: Number(id) })}
      {...select}
      options={options}
      onChange={onChange && handleChange}
    />
  )
}

/**
 * The function returned keeps its identity until its inputs change. The picker's options depend on
 * it, so a new one on each render would undo their memo.
 */
function useWorkerMeta(place: GeoLocation | null | undefined) {
  const { word } = useI18n()
  const describeRelation = useEnumAttributes()
  // With one relation in use, all workers would show the same label.
  const showsLaborRelations = useLaborRelations().length > 1
  const roles = useSyncResource('roles')
  const titleOf = useTitleOfRole()
  return useCallback(
    ({ geo_location, labor_relations, role_ids }: Worker): MetaItem[] => {
      // Keeps the order of `role_ids` and drops roles that aren't in the store. Those don't count
      // below either: of the ids 2, 1 and 99, with 99 unknown, two roles are left and both show.
      const ownRoles = compact(role_ids.map((roleId) => roles.find(({ id }) => id === roleId)))
      // Up to two roles show in full. From three on there is one and a count, so three give one
      // role and "+2", and "+1" never occurs.
      const shownRoles = ownRoles.length > 2 ? ownRoles.slice(0, 1) : ownRoles
      const hiddenCount = ownRoles.length - shownRoles.length
      // The distance needs both a place and the worker's own location; it is rounded to whole
      // kilometres.
      return compact<MetaItem>([
        place &&
          geo_location && {
            key: 'distance',
            icon: 'map-marker-alt',
            label: word('x-km', {
              count: Math.round(
                distanceInKilometers(geoLocationToPoint(place), geoLocationToPoint(geo_location)),
              ),
            }),
          },
        ...(showsLaborRelations
          ? labor_relations.map((key) => ({ key, ...describeRelation(LaborRelation, key) }))
          : []),
        ...shownRoles.map((role) => ({
          key: role.id,
          icon: toIconName(role.icon ?? 'question'),
          label: titleOf(role),
        })),
        hiddenCount > 0 && {
          key: '+roles',
          icon: 'tag',
          label: `+${word('x-roles', { count: hiddenCount })}`,
        },
      ])
    },
    [place, word, describeRelation, showsLaborRelations, roles, titleOf],
  )
}
