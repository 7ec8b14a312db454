import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { space } from '@/ui/theme/styles'
import { Flex } from './Flex'

/** Columns of equal width; where there is little room they stand below each other. */
export const Row = ({ fill = true, ...props }: ComponentProps<typeof Flex>) => (
  <EqualColumns fill={fill} {...props} />
)

const EqualColumns = styled(Flex)`
  align-items: stretch;
  gap: ${space(2)};

  > * {
    flex: 1 1 0;
  }

  ${mobileMedia} {
    flex-wrap: wrap;
  }

  @container (max-width: 499.98px) {
    flex-flow: column nowrap;

    > * {
      flex: 0 0 auto;
    }
  }

  &:empty {
    display: none;
  }
`
