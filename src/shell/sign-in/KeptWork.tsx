import styled from '@emotion/styled'
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react'
import { useHistory } from '@/core/router/context'
import { useTenant } from '@/core/tenant/context'
import { Hideable } from '@/ui/overlays/Hideable'
import { rememberFocus } from '@/ui/overlays/rememberFocus'
import { ownProps } from '@/ui/theme/styles'

interface KeptWorkProps {
  isLocked: boolean
  children: ReactNode
}

/** Keeps the app as it is, half filled in and scrolled, out of sight and reach while the lock screen shows. */
export const KeptWork = ({ isLocked, children }: KeptWorkProps) => (
  <Hideable isHidden={isLocked}>
    {/* before the work: when both go, the work has the last word on the window's name */}
    {isLocked && <Absence />}
    <Work isLocked={isLocked} inert={isLocked}>
      {children}
    </Work>
  </Hideable>
)

/** Takes the page's name off the browser's window; the focus and the name are back with the user. */
function Absence() {
  const { name } = useTenant().tenant
  // before the lock screen takes it
  const [returnFocus] = useState(rememberFocus)
  useLayoutEffect(() => {
    const { title } = document
    document.title = name
    return () => {
      document.title = title
      queueMicrotask(returnFocus)
    }
  }, [name, returnFocus])
  // a step back would take an unseen page away, with all that was typed in it
  const history = useHistory()
  useEffect(() => history.block((_, action) => (action === 'pop' ? () => {} : undefined)), [history])
  return null
}

// transparent, since parts of it may be visible in a hidden element
const Work = styled('div', ownProps())<{ isLocked: boolean }>`
  position: absolute;
  inset: 0;
  display: flex;
  flex-direction: column;
  opacity: ${({ isLocked }) => (isLocked ? 0 : 'unset')};
`
