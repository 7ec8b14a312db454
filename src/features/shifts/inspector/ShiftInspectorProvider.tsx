import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useMemo, useRef } from 'react'
import { useQueryParam } from '@/core/query/useQueryParam'
import { Router, useHistory } from '@/core/router/context'
import type { RouterHistory } from '@/core/router/history'
import { toArray } from '@/core/util/lists'
import type { RecordId } from '@/domain/records/values'
import { type ShiftInspector, ShiftInspectorContext } from '@/shell/shiftInspector'
import { useTabs } from '@/shell/tabs/context'
import { Hideable } from '@/ui/overlays/Hideable'
import { ShiftInspectorWindow } from './ShiftInspectorWindow'

/** Someone who waits for the inspector to close. */
interface PendingResult {
  /** Of the page over which it was opened. */
  history: RouterHistory
  isChanged: boolean
  resolve: (isChanged: boolean) => void
}

const useInspectedIds = () => useQueryParam({ name: 'inspecteer-shift', castAs: 'array<number>' })

/** Lets every page below it open the shift inspector; which shifts it shows stands in the page's address. */
export function ShiftInspectorProvider({ children }: { children: ReactNode }) {
  const tabs = useTabs()
  const [, inspect] = useInspectedIds()
  const pending = useRef<PendingResult>(undefined)
  const ownHistory = useHistory()
  const history = tabs?.activeTab.history ?? ownHistory
  const shownHistory = useRef(history)
  useLayoutEffect(() => {
    shownHistory.current = history
  }, [history])

  const inspector = useMemo(
    (): ShiftInspector => ({
      showInspector: (shiftIds) =>
        new Promise((resolve) => {
          pending.current = { history: shownHistory.current, isChanged: false, resolve }
          inspect(toArray(shiftIds))
        }),
    }),
    [inspect],
  )
  return (
    <ShiftInspectorContext value={inspector}>
      {children}
      {tabs ? (
        tabs.tabs.map((tab) => (
          <Hideable key={tab.id} isHidden={tab !== tabs.activeTab}>
            <Router history={tab.history}>
              <InspectorOfPage pending={pending} />
            </Router>
          </Hideable>
        ))
      ) : (
        <InspectorOfPage pending={pending} />
      )}
    </ShiftInspectorContext>
  )
}

const noIds: RecordId[] = []

function InspectorOfPage({ pending }: { pending: RefObject<PendingResult | undefined> }) {
  const history = useHistory()
  const [shiftIds = noIds, inspect] = useInspectedIds()
  const isOpen = shiftIds.length > 0

  // also when the way back or another page closes it
  useEffect(() => {
    const { current } = pending
    if (isOpen || current?.history !== history) return
    pending.current = undefined
    current.resolve(current.isChanged)
  }, [isOpen, history, pending])

  function handleUpdated() {
    if (pending.current?.history === history) pending.current.isChanged = true
  }

  if (!isOpen) return null
  return <ShiftInspectorWindow shiftIds={shiftIds} onUpdated={handleUpdated} onClose={() => inspect([])} />
}
