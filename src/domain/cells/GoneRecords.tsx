import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { numberGoneRecords } from '@/core/titles/recordTitle'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface GoneRecordsProps {
  /** The ids, of which the store holds no record. */
  ids: unknown
  /** Shown when there is nothing to tell. */
  children?: ReactNode
}

/** Only staff hold all records: what clients and workers miss needn't be gone, and may not be theirs to know. */
export function GoneRecords({ ids, children = <EmptyValue /> }: GoneRecordsProps) {
  const isStaff = isStaffUser(useAuthContext()?.user)
  return (isStaff && numberGoneRecords(ids)) || children
}
