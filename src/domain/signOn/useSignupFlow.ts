import { useApiQuery } from '@/core/actions/useApiQuery'
import type { SignupFlow } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'

/** Reads a signup flow. Who asks shows a failure itself: most often there is no such flow. */
export function useSignupFlow({ id, slug = '' }: { id?: RecordId; slug?: string }) {
  const path = `/signup/flow/${encodeURIComponent(id ?? slug)}`
  const query = useApiQuery<SignupFlow>(path, undefined, { retry: false }, true)
  return { ...query, signupFlow: query.records?.[0] }
}
