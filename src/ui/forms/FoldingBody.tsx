import styled from '@emotion/styled'
import { type ReactNode, useEffect, useRef } from 'react'
import { ownProps } from '../theme/styles'

const revealEvent = 'reveal'

/** Opens the folded parts around an element, so that it can be scrolled to and take the focus. */
export const reveal = (element: Element) =>
  element.dispatchEvent(new CustomEvent(revealEvent, { bubbles: true }))

interface FoldingBodyProps {
  isFolded: boolean
  /** Something in the folded part must be seen. */
  onReveal: () => void
  children?: ReactNode
}

/** Content that folds away under its heading and keeps its state. */
export function FoldingBody({ isFolded, onReveal, children }: FoldingBodyProps) {
  const element = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const body = element.current
    body?.addEventListener(revealEvent, onReveal)
    return () => body?.removeEventListener(revealEvent, onReveal)
  }, [onReveal])
  return (
    <Fold ref={element} isFolded={isFolded} inert={isFolded}>
      <div>{children}</div>
    </Fold>
  )
}

const Fold = styled('div', ownProps())<{ isFolded: boolean }>`
  display: grid;
  grid-template-rows: ${({ isFolded }) => (isFolded ? '0fr' : '1fr')};
  transition: 200ms ease-out;
  /* visible at once when it opens: only then it can take the focus */
  transition-property: grid-template-rows, opacity, transform${({ isFolded }) => (isFolded ? ', visibility' : '')};
  ${({ isFolded }) => isFolded && 'opacity: 0; transform: translateY(-25px); visibility: hidden;'}

  > div {
    min-width: 0;
    min-height: 0;
    /* lets focus rings show while it keeps the content in */
    overflow: clip;
    overflow-clip-margin: 4px;
  }
`
