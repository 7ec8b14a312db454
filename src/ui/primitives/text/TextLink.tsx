import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { isSafeAddress } from '@/ui/keyboard/address'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { readableColor } from '@/ui/theme/styles'

/** An underlined link to any address; one that could hold a script leads nowhere. */
export const TextLink = ({ href, ...props }: ComponentProps<'a'>) => (
  <Underlined href={href && isSafeAddress(href) ? href : undefined} {...props} />
)

const Underlined = styled.a`
  text-decoration: underline;

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('link')};
    }
  }
`
