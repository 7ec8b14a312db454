import { useMemo } from 'react'
import type { SocialMediaSettings } from '@/domain/records/tenantSettings'
import { SocialSignOnProvider } from '@/domain/signOn/socialSignOnProvider'
import { useTenantSettings } from '@/domain/store/tenantSettings'

/** With which outside accounts people may sign in: with all, until the agency has chosen. */
export function useSocialMediaSettings(): SocialMediaSettings {
  const stored = useTenantSettings('SocialMedia')
  return useMemo(() => {
    const { social_sign_on_enabled: isEnabled, social_sign_on_providers: providers } = stored
    return {
      ...stored,
      social_sign_on_providers: providers ?? [...SocialSignOnProvider.keys],
      social_sign_on_enabled: isEnabled ?? providers?.length !== 0,
    }
  }, [stored])
}
