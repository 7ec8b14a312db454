import { useCallback, useMemo } from 'react'
import { setTenantUrlPrefix } from '../api/url'
import { useLocalStorageValue } from '../device/useLocalStorageValue'
import type { SelectedTenant } from './context'
import { useTenantRecord } from './useTenantRecord'

interface RunningCopy {
  /** The host name under which the page was opened. */
  domain: string
  /** The mobile app's identifier; absent in a browser. */
  appId?: string
  isMultiTenantApp: boolean
}

type TenantResolution =
  /** The user has to find their agency first; choosing one is `selectDomain`. */
  | { status: 'choose'; selectDomain: (domain: string) => void }
  | { status: 'loading' | 'failed' }
  /** `selected` is what `TenantContext` offers. */
  | { status: 'ready'; selected: SelectedTenant }

/** Finds out which tenant this copy belongs to and points the requests at it. */
export function useTenantResolution({ domain, appId, isMultiTenantApp }: RunningCopy): TenantResolution {
  const [chosenDomain, setChosenDomain] = useLocalStorageValue<string>('selected-tenant-domain')
  const selectedDomain = chosenDomain ?? (isMultiTenantApp ? null : domain)
  const { tenant, setTenant, failure, refetch } = useTenantRecord(selectedDomain, appId)

  // while rendering, because the children may send requests as soon as they are there
  setTenantUrlPrefix(tenant?.id)

  const selectDomain = useCallback(
    (next: string) => {
      if (next === selectedDomain) void refetch()
      else setChosenDomain(next)
    },
    [selectedDomain, refetch, setChosenDomain],
  )

  const unsetTenant = useCallback(() => {
    setTenant(null)
    setChosenDomain(null)
  }, [setTenant, setChosenDomain])

  const selected = useMemo<SelectedTenant | null>(
    () => tenant && { domain: selectedDomain, tenant, refetch, ...(isMultiTenantApp && { unsetTenant }) },
    [tenant, selectedDomain, refetch, isMultiTenantApp, unsetTenant],
  )

  if (isMultiTenantApp && !selectedDomain) return { status: 'choose', selectDomain }
  if (selected) return { status: 'ready', selected }
  // without an answer the choice may well be right: the user can make it again once there is a connection
  if (failure === 'unanswered' && isMultiTenantApp) return { status: 'choose', selectDomain }
  return { status: failure ? 'failed' : 'loading' }
}
