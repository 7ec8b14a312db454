/*
 * Reads the user's record through the query cache, under one fixed key that all callers share.
 */
import { type UseQueryResult, useQuery } from '@tanstack/react-query'
import { fetchFirstRecord } from '../api/request'
import type { User } from '../auth/user'

/** The signed-in user as the server has it now. */
export const useCurrentUserQuery = ({
  enabled = true,
}: {
  enabled?: boolean
} = {}): UseQueryResult<User | null> =>
  useQuery({
    queryKey: ['users', 'current'],
    // A query function may not give undefined, which counts as a failure, so no record becomes
    // null.
    queryFn: async () => ((await fetchFirstRecord('/me')) as User | undefined) ?? null,
    refetchOnWindowFocus: false,
    retry: 1,
    enabled,
  })
