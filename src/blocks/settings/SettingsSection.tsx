import styled from '@emotion/styled'
import type { ComponentProps, ReactNode } from 'react'
import type { Breakpoint } from '@/ui/layout/breakpoints'
import { Grid } from '@/ui/primitives/layout/Grid'
import { ownProps, radius, space, surfaceBackground } from '@/ui/theme/styles'

interface SettingsSectionProps extends Pick<ComponentProps<typeof Grid>, Breakpoint> {
  /** A part of another section. */
  sub?: boolean
  children: ReactNode
}

/** Form sections in columns, as many as are given for each width, on one background. */
export const SettingsSection = ({ sub = false, children, ...columns }: SettingsSectionProps) => (
  <Box sub={sub} data-wide>
    <Grid inline gap={[2, 4]} {...columns}>
      {children}
    </Grid>
  </Box>
)

const Box = styled('div', ownProps())<{ sub: boolean }>`
  ${({ sub, theme }) =>
    sub
      ? `&:not(:first-of-type) { padding-top: ${space(2)({ theme })}; }`
      : `
        padding: ${space(3)({ theme })};
        border-radius: ${radius()({ theme })};
        background: ${surfaceBackground()({ theme })};
      `}

  > div > [role='group'] {
    padding: 0;
    background: none;
  }
`
