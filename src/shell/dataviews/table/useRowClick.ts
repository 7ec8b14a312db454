import type { MouseEvent } from 'react'
import { useHistory } from '@/core/router/context'
import { uniqueId } from '@/core/util/uniqueId'
import { belongsToOther } from '@/ui/lists/rowPress'
import { useTableContext } from './tableContext'

/** What a click on a row does: it selects the row, or opens it; with shift in a new tab. */
export function useRowClick(
  row: object,
  select: ((event: MouseEvent) => void) | undefined,
): ((event: MouseEvent<HTMLElement>) => void) | undefined {
  const { enableSelection, onSelectRow } = useTableContext()
  const history = useHistory()

  function open({ shiftKey }: MouseEvent) {
    const path = onSelectRow?.(row)
    if (typeof path === 'string') history.push(path, shiftKey ? { tabId: uniqueId() } : undefined)
  }

  const handle = enableSelection ? select : onSelectRow && open
  return handle && ((event) => !belongsToOther(event) && handle(event))
}
