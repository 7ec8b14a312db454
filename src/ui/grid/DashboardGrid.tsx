/*
 * Gives its cards a layout engine that works on the container element. The engine can't exist
 * before that element does, so the context holds null at first; once the engine is in state, a
 * second render hands it to the cards, which then add themselves.
 */
import styled from '@emotion/styled'
import { type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { useIsPrinting } from '../layout/printing'
import type { Themed } from '../theme/styles'
import { DashboardGridContext } from './context'
import { createGridLayoutEngine, type GridLayoutEngine } from './gridLayoutEngine'

/** Packs its cards into columns, in the order in which they appear. */
export function DashboardGrid({ children }: { children?: ReactNode }) {
  const container = useRef<HTMLDivElement>(null)
  const engine = useGridLayoutEngine(container)
  const isPrinting = useIsPrinting()
  // What layOutOnPaper returns becomes the effect's cleanup, run when printing ends, the engine
  // changes or the grid goes.
  useLayoutEffect(() => (isPrinting ? engine?.layOutOnPaper() : undefined), [isPrinting, engine])
  return (
    <DashboardGridContext value={engine}>
      <DashboardGridScrollArea>
        <Container ref={container}>{children}</Container>
      </DashboardGridScrollArea>
    </DashboardGridContext>
  )
}

function useGridLayoutEngine(container: RefObject<HTMLElement | null>): GridLayoutEngine | null {
  const [engine, setEngine] = useState<GridLayoutEngine | null>(null)
  // A layout effect, so that the second render comes before the browser paints. The cards' own
  // effects run earlier than this one and find null the first time.
  useLayoutEffect(() => {
    if (!container.current) return
    const created = createGridLayoutEngine(container.current)
    setEngine(created)
    return () => created.destroy()
  }, [container])
  return engine
}

const DashboardGridScrollArea = styled.div`
  flex: 1 1 auto;
  width: 100%;
  height: 100%;
  min-height: 0;
  padding: ${({ theme }: Themed) => theme.space[2]! / 2}rem;
  overflow: hidden scroll;
`

const Container = styled.div`
  position: relative;
`
