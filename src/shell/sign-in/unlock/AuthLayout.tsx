/*
 * Draws a window with two panels: a greeting for the user in the auth context, and the children
 * beside or below it. That same context gives the window its loading state and its error, so a
 * form placed inside can leave both to this layout. The link in the greeting logs out for somebody
 * who is not the user named there.
 */
import styled from '@emotion/styled'
import { type ReactNode, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { mediaFrom, useBreakpoint } from '@/ui/layout/breakpoints'
import { Avatar } from '@/ui/primitives/Avatar'
import { BelowHeading, LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { contrastColor, fontSize, headingFontStyle, space, themeColor } from '@/ui/theme/styles'
import { Window } from '@/ui/windows/Window'
import { useLogout } from '../useLogout'
import { getPartOfDay } from './partOfDay'

/** Greets who is known already, beside what they still have to do. */
export function AuthLayout({ children }: { children: ReactNode }) {
  const { t } = useI18n('auth.layout')
  const { user, state, error, isExecutingAction } = useAuth()
  // With isOther the logout counts as done by somebody other than the user who is greeted.
  const logout = useLogout({ isOther: true })
  // Read once, at the first render: a screen opened at 17:59 keeps its afternoon greeting after
  // 18:00. In the Locked state the greeting for that state takes its place.
  const [partOfDay] = useState(() => getPartOfDay(new Date()))
  const isSmall = useBreakpoint('OrBelow', 'sm')
  return (
    <Window size="xl" isLoading={Boolean(isExecutingAction)} error={error}>
      <Panels>
        <Greeting>
          {user?.avatar_uri && <Avatar user={user} size={isSmall ? 'large' : 'extraLarge'} />}
          <Words>
            {t(`greeting.${state === 'Locked' ? 'locked' : partOfDay}`, { name: user?.first_name || '?' })}
          </Words>
          <LinkButton inline size="small" label={t('not-me')} onClick={logout} />
        </Greeting>
        <Panel>
          <BelowHeading>{children}</BelowHeading>
        </Panel>
      </Panels>
    </Window>
  )
}

const Panels = styled.div`
  display: flex;
  flex-direction: column;

  ${mediaFrom('lg')} {
    flex-direction: row;
    min-height: 24rem;
  }
`

/**
 * Without min-width 0 a panel in the row could not get narrower than its content, and a long word
 * would upset the equal halves.
 */
const Panel = styled.div`
  display: flex;
  flex-direction: column;
  justify-content: center;
  gap: ${space(3)};
  min-width: 0;
  padding: ${space(5, 4)};

  ${mediaFrom('lg')} {
    flex: 1 1 50%;
    padding: ${space(5)};
  }
`

/**
 * Builds on Panel, so the two sides share their padding and their half of the row.
 */
const Greeting = styled(Panel)`
  align-items: center;
  text-align: center;
  color: ${contrastColor('primary')};
  background: linear-gradient(120deg, ${themeColor('primary', '900')}, ${themeColor('primary', '300')});

  /* a link under the mouse would take the colour behind it */
  button:hover {
    color: inherit;
  }
`

const Words = styled(LevelledHeading)`
  margin: 0;
  ${headingFontStyle}
  font-size: ${fontSize(6)};
`
