import { type ReactNode, useMemo } from 'react'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'
import type { ClientRequest } from './model/clientRequest'

interface RequestBreadcrumbProps {
  request: ClientRequest
  children: ReactNode
}

/** Puts the way back to a request above the pages that change it. */
export function RequestBreadcrumb({ request, children }: RequestBreadcrumbProps) {
  const { title, clientUri } = request
  const toRequest = useMemo(
    () => [{ routeKey: 'requests.show', uri: clientUri.show, title }],
    [clientUri.show, title],
  )
  return <BreadcrumbProvider append={toRequest}>{children}</BreadcrumbProvider>
}
