import { useApiQuery } from '@/core/actions/useApiQuery'
import type { SignupFlow } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'

/** Reads a signup flow. Who asks shows a failure itself: most often there is no such flow. */
export function useSignupFlow({ id, slug = '' }: { id?: RecordId; slug?: string }) {
  const path = `/signup/flow/${encodeURIComponent(id ?? slug)}`
  // who has begun may come back to an open page after days
  const options = { retry: false, refetchOnWindowFocus: id !== undefined }
  const query = useApiQuery<SignupFlow>(path, undefined, options, true)
  return { ...query, signupFlow: query.records?.[0] }
}
