import { type UseMutationResult, useMutation, useQuery } from '@tanstack/react-query'
import { apiGet, apiPost } from '@/core/api/request'
import { useTenant } from '@/core/tenant/context'
import type { SetupCreateUserData } from './setupCreateUserSchema'

/** One step of the set-up; the agency, once read again, tells the next one. */
function useSetupMutation<Data>(step: string, installKey: string): UseMutationResult<void, Error, Data> {
  const { refetch } = useTenant()
  return useMutation({
    mutationFn: async (data: Data) => {
      await apiPost(`/setup/${step}`, { data: { ...data, installKey } })
    },
    // also after a failure: a step that got no answer may have been done
    onSettled: refetch,
  })
}

export const useSetupStartMutation = (installKey: string) => useSetupMutation('start', installKey)

export const useSetupCreateUserMutation = (installKey: string) =>
  useSetupMutation<SetupCreateUserData>('create-user', installKey)

export const useSetupBasicSettingsMutation = (installKey: string) =>
  useSetupMutation('basic-settings', installKey)

/** The address with which the owner signed up. */
export function useSetupEmailAddressQuery(installKey: string) {
  const { tenant } = useTenant()
  return useQuery({
    queryKey: ['tenants', tenant.id, 'setup', 'emailAddress'],
    queryFn: async () => {
      const { raw } = await apiGet<{ signup_email: string }>('/setup/email-address', {
        params: { installKey },
        deserialize: false,
      })
      return raw.signup_email
    },
    retry: 1,
  })
}
