import styled from '@emotion/styled'
import { type ReactNode, useEffect, useRef } from 'react'
import { useHistory } from '@/core/router/context'
import { whenLaidOut } from '@/ui/layout/whenLaidOut'
import { focusHeading } from './focusHeading'
import { getTrail } from './trail'

interface ShownPageProps {
  /** The records of the next address are on their way: what is done here would hit the wrong ones. */
  isLeaving?: boolean
  children: ReactNode
}

/** Holds a page that is ready; someone who came from another page begins at its heading. */
export function ShownPage({ isLeaving = false, children }: ShownPageProps) {
  const history = useHistory()
  const area = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const { current } = area
    if (current && getTrail(history).arrival) return whenLaidOut(current, () => beginAtHeading(current))
  }, [history])
  return (
    <Area ref={area} inert={isLeaving}>
      {children}
    </Area>
  )
}

function beginAtHeading(area: HTMLElement) {
  const focused = document.activeElement
  // a field of the page that asks for the focus keeps it, and so does what lies over the page
  if (area.contains(focused) || focused?.closest('#layers')) return
  focusHeading(area)
}

const Area = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;

  &:focus-visible,
  header [tabindex='-1']:focus-visible {
    outline: none;
  }
`
