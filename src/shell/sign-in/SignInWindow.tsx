/*
 * Lays out a window with a heading of level one and the content below it, in the same way for the
 * sign-in screens. The error and the loading state go straight through to Window.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '@/ui/icons/iconNames'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Heading } from '@/ui/primitives/text/Heading'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { space } from '@/ui/theme/styles'
import { Window } from '@/ui/windows/Window'

interface SignInWindowProps {
  title: ReactNode
  titleColor?: ThemeColorName
  icon?: IconName
  /**
   * Travels to Window in `state`, as does whatever else the component doesn't take out of its
   * props by name.
   */
  error?: unknown
  isLoading?: boolean
  children?: ReactNode
}

/** A single card with one thing to do. */
export const SignInWindow = ({
  title,
  titleColor = 'primary',
  icon,
  children,
  ...state
}: SignInWindowProps) => (
  <Window size="md" {...state}>
    <Content>
      <Heading element="h1" icon={icon} color={titleColor}>
        {title}
      </Heading>
      <BelowHeading>{children}</BelowHeading>
    </Content>
  </Window>
)

/**
 * Without the rule for forms, a form's own maximum width could leave it narrower than the heading.
 */
const Content = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(4)};
  padding: ${space(5)};

  ${mobileMedia} {
    padding: ${space(4)};
  }

  /* in line with the heading above and the links below it */
  form {
    max-width: none;
  }
`
