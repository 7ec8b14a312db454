import { useAuthContext } from '@/core/auth/context'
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
  return linkTo ?? (link && record ? getRecordPage(userType, resource, record, [record]) : undefined)
}
