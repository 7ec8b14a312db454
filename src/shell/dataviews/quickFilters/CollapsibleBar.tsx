import styled from '@emotion/styled'
import { type ReactNode, useId, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { useElementSize } from '@/ui/layout/useElementSize'
import { ownProps, space } from '@/ui/theme/styles'

interface CollapsibleBarProps {
  /** Shows the button that folds the bar. */
  collapsible?: boolean
  children?: ReactNode
}

/** Pixels of a folded bar. */
const foldedHeight = 40

/** Folds its content to a strip, to leave the page more room. */
export function CollapsibleBar({ collapsible = false, children }: CollapsibleBarProps) {
  const word = useBundleTranslator('words')
  const [isFolded, setIsFolded] = useState(false)
  const { ref, size } = useElementSize()
  const contentId = useId()
  return (
    <Bar>
      <Content
        id={contentId}
        isFolded={isFolded}
        inert={isFolded}
        style={{ height: isFolded ? foldedHeight : size?.height }}
      >
        <div ref={ref}>{children}</div>
      </Content>
      {collapsible && (
        <IconButton
          icon={isFolded ? 'arrow-down-to-line' : 'arrow-up-to-line'}
          title={word(isFolded ? 'expand' : 'collapse')}
          muted
          aria-expanded={!isFolded}
          aria-controls={contentId}
          onClick={() => setIsFolded(!isFolded)}
        />
      )}
    </Bar>
  )
}

const Bar = styled.div`
  flex: none;
  display: flex;
  align-items: flex-start;
  gap: ${space(1)};
  padding-right: ${space(3)};
`

const Content = styled('div', ownProps())<{ isFolded: boolean }>`
  flex: 1 1 auto;
  min-width: 0;
  overflow: hidden;
  opacity: ${({ isFolded }) => (isFolded ? 0.2 : 1)};
  transition: 200ms ease-out;
  transition-property: height, opacity;
`
