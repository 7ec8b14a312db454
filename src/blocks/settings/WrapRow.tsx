import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Flex } from '@/ui/primitives/layout/Flex'

/** Inputs side by side, however many; on a phone they stand below each other. */
export const WrapRow = (
  props: Pick<ComponentProps<typeof Flex>, 'wrap' | 'gap' | 'padding' | 'margin' | 'children'>,
) => <Line gap={2} overflow="auto" {...props} />

const Line = styled(Flex)`
  align-items: flex-start;

  ${mobileMedia} {
    flex-direction: column;
    align-items: stretch;
  }
`
