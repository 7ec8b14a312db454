/*
 * Shows the logo from the theme with the tenant's name as its title and in its alternative text;
 * it renders nothing until both a logo and a name are there.
 */
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { useOptionalTenant } from '@/core/tenant/context'
import { useThemeContext } from '../theme/context'
import { ownProps, type SpaceProps, spaceProp } from '../theme/styles'

interface TenantLogoProps extends Omit<ComponentProps<'img'>, 'height' | 'src' | 'alt'>, SpaceProps {
  /** In pixels. */
  height?: number
}

export function TenantLogo({ height = 50, ...props }: TenantLogoProps) {
  const { logoUrl } = useThemeContext()
  const name = useOptionalTenant()?.tenant.name
  if (!logoUrl || !name) return null
  return <Logo {...props} src={logoUrl} title={name} alt={`${name} logo`} pixels={height} />
}

/**
 * The height is fixed and the width capped at 80% of the window; a logo too wide for that is
 * scaled down inside the box by `object-fit`, not distorted.
 */
const Logo = styled('img', ownProps())<SpaceProps & { pixels: number }>`
  height: ${({ pixels }) => pixels}px;
  max-width: 80vw;
  object-fit: contain;
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
`
