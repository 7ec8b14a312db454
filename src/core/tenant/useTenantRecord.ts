import { useCallback, useEffect, useRef, useState } from 'react'
import { appConfig } from '../api/config'
import { isApiError } from '../api/errors'
import { apiGet } from '../api/request'
import { useLocalStorageValue } from '../device/useLocalStorageValue'
import { isTenant, type Tenant } from './tenant'

type ReadFailure = 'refused' | 'unanswered'

function getTenantPath(domain: string | null, appId: string | undefined): string | null {
  if (appId && appId !== appConfig.defaultAppId) return `/tenants/app/${encodeURIComponent(appId)}`
  return domain ? `/tenants/${encodeURIComponent(domain)}` : null
}

/** The tenant's record as last known on this device, read anew at every start and change of tenant. */
export function useTenantRecord(domain: string | null, appId: string | undefined) {
  const [tenant, setTenant] = useLocalStorageValue(`tenant-config:${domain ?? ''}_${appId ?? ''}`, isTenant)
  const [failure, setFailure] = useState<ReadFailure | null>(null)
  const latestRead = useRef(0)
  const path = getTenantPath(domain, appId)

  const refetch = useCallback(async () => {
    if (!path) return
    // the record may have changed since a read that still runs began
    const read = ++latestRead.current
    const isLatest = () => read === latestRead.current
    setFailure(null)
    try {
      const { raw } = await apiGet<Tenant | string>(path, { deserialize: false })
      if (!isLatest()) return
      // a page that stands between the device and the platform answers too
      if (typeof raw === 'object' && raw?.id) setTenant(raw)
      else setFailure('refused')
    } catch (error) {
      if (!isLatest()) return
      const isAnswered = isApiError(error) && error.requestFailure.response !== undefined
      setFailure(isAnswered ? 'refused' : 'unanswered')
    }
  }, [path, setTenant])

  useEffect(() => {
    void refetch()
    return () => {
      // an answer for a tenant that is no longer the chosen one is ignored
      latestRead.current += 1
    }
  }, [refetch])

  return { tenant, setTenant, failure, refetch }
}
