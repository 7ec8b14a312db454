/*
 * Reports visits through the tracker in the context and draws nothing. Effects run in the order
 * they are written, so on mounting the tenant and user details are pushed before the first page
 * view. Without a tracker each push is skipped.
 */
import { createContext, useContext, useEffect, useRef } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useLocation } from '@/core/router/context'
import { toHref } from '@/core/router/location'
import { useTenant } from '@/core/tenant/context'
import type { AnalyticsTracker as Tracker } from './tracker'

/** The page's one tracker. */
export const AnalyticsContext = createContext<Tracker | null>(null)

const slots = { tenant: 1, userType: 2 }

/** Tells the web analytics which pages are opened, by what kind of user, at which agency. */
export function AnalyticsTracker() {
  const tracker = useContext(AnalyticsContext)
  const user = useAuthContext()?.user
  const { name } = useTenant().tenant
  const href = toHref(useLocation())
  // A ref, so that noting the address draws nothing anew. It keeps the effect from counting one
  // address twice when it runs again for another reason, such as a new tracker.
  const trackedHref = useRef<string>(undefined)

  useEffect(() => {
    tracker?.pushInstruction('setCustomVariable', slots.tenant, 'tenant', name, 'visit')
  }, [tracker, name])

  useEffect(() => {
    if (user?.id) tracker?.pushInstruction('setUserId', String(user.id))
    tracker?.pushInstruction('setCustomVariable', slots.userType, 'userType', user?.type, 'visit')
  }, [tracker, user?.id, user?.type])

  useEffect(() => {
    if (trackedHref.current === href) return
    trackedHref.current = href
    tracker?.trackPageView(href)
  }, [tracker, href])

  return null
}
