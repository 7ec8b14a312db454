import { useEffect } from 'react'
import { useAuth } from '@/core/auth/context'
import { useSyncModel } from '@/core/store/readers'
import '@/domain/records/pageRecords'
import '@/domain/records/syncedRecords'

/** Hands the store's copy of the signed-in user's record to the sign-in, whenever it changes. */
export function UserRecordSync() {
  const { user, updateUserFromSync } = useAuth()
  const record = useSyncModel('users', user?.id)
  useEffect(() => {
    if (record) updateUserFromSync(record)
  }, [record, updateUserFromSync])
  return null
}
