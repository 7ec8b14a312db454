import { isString } from 'es-toolkit'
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
  /** The user has to find their agency first; choosing one is `selectDomain`. The one chosen may be refused. */
  | { status: 'choose'; selectDomain: (domain: string) => void; isRefused?: boolean }
  | { status: 'loading' | 'failed' }
  /** `selected` is what `TenantContext` offers. */
  | { status: 'ready'; selected: SelectedTenant }

/** Finds out which tenant this copy belongs to and points the requests at it. */
export function useTenantResolution({ domain, appId, isMultiTenantApp }: RunningCopy): TenantResolution {
  const [chosenDomain, setChosenDomain] = useLocalStorageValue('selected-tenant-domain', isString)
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
  // the choice can be made again: another one, or the same once there is a connection
  if (failure && isMultiTenantApp) return { status: 'choose', selectDomain, isRefused: failure === 'refused' }
  return { status: failure ? 'failed' : 'loading' }
}
