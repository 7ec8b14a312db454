import { useCallback } from 'react'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { hasDrafts } from '@/core/store/formDraft'
import { useOptionalTenant } from '@/core/tenant/context'

/** Logs out, and tells when that fails. Who didn't ask for it `keepsWork` for their next sign-in. */
export function useLogout(keepsWork?: boolean): () => Promise<unknown> {
  const { logout } = useAuth()
  const feedback = useFeedback()
  return useCallback(
    () => logout(keepsWork).catch((error) => feedback?.showError(error)),
    [logout, keepsWork, feedback],
  )
}

/** Gives what asks before who is signed in loses what they filled in but did not send; there may be nothing to ask. */
export function useLogoutQuestion(): () => Promise<boolean> {
  const { user } = useAuth()
  const tenantId = useOptionalTenant()?.tenant.id
  const feedback = useFeedback()
  const t = useBundleTranslator('main.logout')
  return async () => {
    const losesDrafts = tenantId && user && hasDrafts({ tenantId, userId: user.id })
    return (
      !losesDrafts || Boolean(await feedback?.showDialog({ message: t('unsent'), buttons: ['Yes', 'No'] }))
    )
  }
}

/** Logs out who asks for it, with that question. */
export function useConfirmedLogout(): () => Promise<unknown> {
  const logout = useLogout()
  const isSure = useLogoutQuestion()
  return async () => ((await isSure()) ? logout() : undefined)
}
