import { isApiError } from '@/core/api/errors'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { hasDrafts } from '@/core/store/formDraft'
import { useOptionalTenant } from '@/core/tenant/context'
import { isToldByGuard } from '../guards/networkError'

/** Logs out who asks for it, with a question when that would cost them what they filled in but did not send. */
export function useConfirmedLogout(): () => Promise<unknown> {
  const { user, logout } = useAuth()
  const tenantId = useOptionalTenant()?.tenant.id
  const feedback = useFeedback()
  const t = useBundleTranslator('main.logout')
  return async () => {
    const losesDrafts = tenantId && user && hasDrafts({ tenantId, userId: user.id })
    const isSure =
      !losesDrafts || (await feedback?.showDialog({ message: t('unsent'), buttons: ['Yes', 'No'] }))
    if (!isSure) return
    try {
      await logout()
    } catch (error) {
      // the guard's notice goes when the network is back, and on a shared computer the next one would find all open
      const isMissed = isApiError(error) && isToldByGuard(error)
      await feedback?.showError(isMissed ? new Error(t('failed'), { cause: error }) : error)
    }
  }
}
