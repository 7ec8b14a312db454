import { useAuthContext } from '@/core/auth/context'
import { matchPath } from '@/core/router/patterns'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { getRecordPage } from '@/core/routes/useResourceUri'
import type { SyncedResourceName } from '@/core/store/record'

/** Where a label leads. */
export interface LabelTarget {
  /** To the record's own page, where the user has one. */
  link?: boolean
  /** Goes before the record's page. */
  linkTo?: string
}

/** Knows nothing but the label's own record, so that a table of labels doesn't follow whole resources. */
export function useLabelTarget(
  resource: SyncedResourceName,
  record: { id: number } | null | undefined,
  { link, linkTo }: LabelTarget,
): string | undefined {
  const userType = useAuthContext()?.user?.type
  const { flatRoutes } = useRoutesContext()
  if (linkTo || !link || !record) return linkTo
  const page = getRecordPage(userType, resource, record, [record])
  // contacts who only approve hours or get invoices have no pages of workers
  const isThere = userType !== 'Client' || flatRoutes.some(({ path }) => page && matchPath(path, page))
  return isThere ? page : undefined
}
