import type { ReactNode } from 'react'
import { Flex } from '@/ui/primitives/layout/Flex'
import type { SpaceProps } from '../theme/styles'
import { LinkButton, type LinkButtonProps } from './LinkButton'

interface LinkBarProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  links?: readonly LinkButtonProps[]
  children?: ReactNode
}

/** A row of link buttons. */
export const LinkBar = ({ links = [], children, ...space }: LinkBarProps) => (
  <Flex wrap gap={3} justifyContent="space-evenly" {...space}>
    {children}
    {links.map((link, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: links have no name of their own and keep their order
      <LinkButton key={index} {...link} />
    ))}
  </Flex>
)
