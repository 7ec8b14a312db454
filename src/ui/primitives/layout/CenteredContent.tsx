import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { mediaFrom } from '@/ui/layout/breakpoints'
import { leavesTo } from '@/ui/layout/leaveAnimation'
import { ownProps } from '@/ui/theme/styles'

const leavesUpwards = leavesTo({ opacity: 0, transform: 'translateY(-10px)' }, 200)

/** Fills the free space and centres its content both ways. */
export const CenteredContent = ({
  animate = false,
  children,
}: {
  animate?: boolean
  children?: ReactNode
}) => (
  <Space>
    <Column ref={animate ? leavesUpwards : undefined} animate={animate}>
      {children}
    </Column>
  </Space>
)

const Space = styled.div`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  justify-content: center;
  min-width: 0;
  min-height: 0;

  ${mediaFrom('md')} {
    min-width: 480px;
  }
`

const enter = keyframes`
  from {
    opacity: 0.5;
    transform: translateY(10px);
  }
`

const Column = styled('div', ownProps())<{ animate: boolean }>`
  display: flex;
  flex-direction: column;
  align-items: center;
  max-width: 95%;
  text-align: center;
  ${({ animate }) => animate && `animation: ${enter} 200ms ease-out;`}

  ${mediaFrom('md')} {
    max-width: 70%;
  }
`
