/*
 * Offers `showInspector`, which puts shift ids in the address and returns a promise that resolves
 * once the inspector closes, with whether anything was changed. The opener and the window meet in
 * `pending`, a map keyed by router history: the provider adds an entry, `InspectorOfPage` marks
 * and settles it. With tabs there is one `InspectorOfPage` per tab, each under its own router, so
 * inspectors stay apart.
 */
import { type ReactNode, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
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
  isChanged: boolean
  resolve: (isChanged: boolean) => void
}

/** By the tab over whose page it was opened: several can have theirs open. */
type PendingResults = WeakMap<RouterHistory, PendingResult>

const useInspectedIds = () => useQueryParam({ name: 'inspecteer-shift', castAs: 'array<number>' })

/** Lets every page below it open the shift inspector; which shifts it shows stands in the page's address. */
export function ShiftInspectorProvider({ children }: { children: ReactNode }) {
  const tabs = useTabs()
  const [, inspect] = useInspectedIds()
  const [pending] = useState((): PendingResults => new WeakMap())
  const ownHistory = useHistory()
  const history = tabs?.activeTab.history ?? ownHistory
  // The ref lets `showInspector` find the history of the active tab at the moment of the call,
  // without making a new context value at each switch of tabs.
  const shownHistory = useRef(history)
  useLayoutEffect(() => {
    shownHistory.current = history
  }, [history])

  const inspector = useMemo(
    (): ShiftInspector => ({
      showInspector: (shiftIds) =>
        new Promise((resolve) => {
          // The entry is stored before the address changes, so it is there when the effect below
          // sees the inspector close.
          pending.set(shownHistory.current, { isChanged: false, resolve })
          inspect(toArray(shiftIds))
        }),
    }),
    [inspect, pending],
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

function InspectorOfPage({ pending }: { pending: PendingResults }) {
  const history = useHistory()
  const [shiftIds = noIds, inspect] = useInspectedIds()
  const isOpen = shiftIds.length > 0

  // also when the way back or another page closes it
  useEffect(() => {
    const result = pending.get(history)
    if (isOpen || !result) return
    pending.delete(history)
    result.resolve(result.isChanged)
  }, [isOpen, history, pending])

  // Changes the entry in place, as nothing rendered depends on it. An inspector opened straight
  // from an address has no entry, and no one to tell.
  function handleUpdated() {
    const result = pending.get(history)
    if (result) result.isChanged = true
  }

  if (!isOpen) return null
  return <ShiftInspectorWindow shiftIds={shiftIds} onUpdated={handleUpdated} onClose={() => inspect([])} />
}
