import type { ComponentProps } from 'react'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { useDataContext } from './dataContext'
import { ReadFailure } from './ReadFailure'

/** Stands in place of the records around it: there are none, or they couldn't be read. */
export function NoRecords(props: ComponentProps<typeof NoContent>) {
  const { allRecords, error, refetch } = useDataContext() ?? {}
  if (!error || allRecords?.length) return <NoContent {...props} />
  return (
    <div role={props.role}>
      <ReadFailure error={error} onRetry={refetch} margin={props.margin} />
    </div>
  )
}
