/*
 * Connects the store to the general Select: useResourceSelectOptions turns the records into props,
 * and the rest goes through untouched.
 */
import type { SyncedResourceName } from '@/core/store/record'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'
import { type ResourceOptionsInput, useResourceSelectOptions } from './useResourceSelectOptions'

type ResourceSelectProps<Value, Name extends SyncedResourceName> = ResourceOptionsInput<Name> &
  Omit<SelectProps<Value>, 'options'>

/** A choice among the records of the store; the value is a record's id. */
export function ResourceSelect<Value, Name extends SyncedResourceName>({
  resource,
  filter,
  ids,
  withArchived,
  ...select
}: ResourceSelectProps<Value, Name>) {
  // Spread before the caller's props below, so that a caller's own getDisplayValue, for instance,
  // wins.
  const resourceOptions = useResourceSelectOptions({ resource, filter, ids, withArchived })
  return <Select {...resourceOptions} {...select} />
}
