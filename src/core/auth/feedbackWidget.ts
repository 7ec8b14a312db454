/*
 * Passes the current user and tenant to the feedback widget on `window`, again whenever the user
 * or the tenant's name changes. Does nothing while the widget has no `setData`.
 */
import { useEffect } from 'react'
import type { Tenant } from '../tenant/tenant'
import { formatPersonName } from '../titles/personName'
import type { User } from './user'

interface FeedbackWidget {
  access_token?: string
  email?: string
  name?: string
  /** Only there once the widget has loaded. */
  setData?: (data: Record<string, unknown>) => void
}

declare global {
  interface Window {
    Userback?: FeedbackWidget
  }
}

/** Tells the feedback widget who writes. */
export function useFeedbackIdentity(user: User | null, tenant: Tenant): void {
  useEffect(() => {
    const widget = window.Userback
    if (!widget?.setData) return
    // Without a user both fields become undefined, so the previous person's details don't linger.
    widget.email = user?.email
    widget.name = user ? formatPersonName(user) : undefined
    widget.setData({ tenant: tenant.name, userType: user?.type })
  }, [user, tenant.name])
}
