import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { space } from '@/ui/theme/styles'
import { Window, type WindowProps } from '@/ui/windows/Window'

/** The card of a step; on a phone it is the page itself. */
export const StepFrame = ({
  children,
  ...window
}: Pick<WindowProps, 'isLoading'> & { children: ReactNode }) => (
  <Frame size="lg" {...window}>
    <Content>{children}</Content>
  </Frame>
)

const Frame = styled(Window)`
  ${mobileMedia} {
    && {
      /* a preview is narrower than the phone */
      max-width: 100%;
      box-shadow: none;
    }
  }
`

const Content = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  padding: ${space(5)};

  ${mobileMedia} {
    padding: ${space(0, 3, 3)};
  }
`
