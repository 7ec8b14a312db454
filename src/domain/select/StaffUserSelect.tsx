/*
 * Offers the users of type Staff from the store, sorted by name and shown with their avatar.
 */
import { useMemo } from 'react'
import { formatPersonName } from '@/core/titles/personName'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'

/**
 * Kept outside the component, so that each render passes the same filter object.
 */
const staff = { type: 'Staff' }

/** A choice among the agency's own people. */
export function StaffUserSelect<Value>(props: Omit<SelectProps<Value>, 'options'>) {
  const users = useSyncFilteredModels('users', staff)
  const options = useMemo(
    () =>
      sortByLabel(
        users.map((user) => ({ value: user.id, label: formatPersonName(user), avatarForUser: user })),
      ),
    [users],
  )
  // The options come last, so nothing in the props can replace them.
  return <Select {...props} options={options} />
}
