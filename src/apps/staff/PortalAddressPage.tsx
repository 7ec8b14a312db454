import { usePageRoute } from '@/core/routes/pageRoute'
import { findStaffPage } from '@/core/routes/portalAddresses'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { Redirect } from '../Redirect'

/** Leads staff from an address of the worker's or client's portal to their own page of the same thing. */
export function PortalAddressPage() {
  const address = usePageRoute()?.match.url
  const to = address && findStaffPage(address)
  return to ? <Redirect to={to} /> : <NotFoundPage />
}
