import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { hasDrafts } from '@/core/store/formDraft'
import { useOptionalTenant } from '@/core/tenant/context'
import { useLogout } from './useLogout'

/** Logs out who asks for it, with a question when that would cost them what they filled in but did not send. */
export function useConfirmedLogout(): () => Promise<unknown> {
  const logout = useLogout()
  const { user } = useAuth()
  const tenantId = useOptionalTenant()?.tenant.id
  const feedback = useFeedback()
  const t = useBundleTranslator('main.logout')
  return async () => {
    const losesDrafts = tenantId && user && hasDrafts({ tenantId, userId: user.id })
    const isSure =
      !losesDrafts || (await feedback?.showDialog({ message: t('unsent'), buttons: ['Yes', 'No'] }))
    return isSure ? logout() : undefined
  }
}
