import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useAuth } from '@/core/auth/context'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useI18n } from '@/core/i18n/useI18n'
import { useLocation } from '@/core/router/context'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'
import type { Action } from '@/ui/actions/action'
import { mediaBelow, useBreakpoint, useWindowSize } from '@/ui/layout/breakpoints'
import { useDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { MoreActionsButton } from '@/ui/menus/MoreActionsButton'
import { Avatar } from '@/ui/primitives/Avatar'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { fontSize, headingFontStyle, longWordStyle, ownProps, radius, space } from '@/ui/theme/styles'
import { BackendSettingsTrigger } from '../guards/BackendSettingsTrigger'
import { GuardedPageFeedback } from '../guards/GuardedFeedback'
import { drawerTransition } from '../navigation/measures'
import { splitTitle, useDocumentTitle } from '../page/documentTitle'
import { backKey, type PageAction, parentKey, usePageHeaderActions } from '../page/headerActions'
import { useBreadcrumbs } from '../routes/BreadcrumbProvider'
import { barTitleId } from '../routes/ShownPage'
import { useReturnTo } from '../routes/useReturnTo'
import { HelpButton } from './HelpButton'
import { QuickAddButton } from './QuickAddButton'
import { RequestShiftsButton } from './RequestShiftsButton'
import { useFrameTools } from './tools'

export function MobileTopBar() {
  const { user, isStaff } = useAuth()
  const { word } = useI18n()
  const { top, left, right } = useSafeArea()
  const [drawerIsOpen] = useDrawerIsOpen()
  const { documentTitle } = useDocumentTitle()
  const actions = usePageHeaderActions()
  const findAction = (wanted: string) => actions.find(({ key }) => key === wanted)
  const { MessagesButton } = useFrameTools()
  return (
    <Bar
      isAway={drawerIsOpen}
      inert={drawerIsOpen}
      style={{ paddingTop: top, paddingLeft: left, paddingRight: right }}
    >
      <TitleArea>
        <BackendSettingsTrigger>
          <OfCurrentPage>
            <BackControl action={findAction(backKey) ?? findAction(parentKey)} />
          </OfCurrentPage>
          <Title id={barTitleId}>{splitTitle(documentTitle).title}</Title>
        </BackendSettingsTrigger>
      </TitleArea>
      <OfCurrentPage>
        <PageActions actions={actions.filter(({ key }) => key !== backKey && key !== parentKey)} />
      </OfCurrentPage>
      <HelpButton />
      {MessagesButton && <MessagesButton />}
      {isStaff && <QuickAddButton />}
      <RequestShiftsButton />
      <ProfileLink to={commonRoutes.myProfile.index} aria-label={word('profile')}>
        <Avatar user={user} size="small" />
      </ProfileLink>
    </Bar>
  )
}

/** What stands here for the page: the questions that it asks are gone when the page is. */
const OfCurrentPage = ({ children }: { children: ReactNode }) => (
  <GuardedPageFeedback key={useLocation().pathname}>{children}</GuardedPageFeedback>
)

/** What the page says, or else, such as while it loads, the page above its address. */
function BackControl({ action }: { action: PageAction | undefined }) {
  const { word } = useI18n()
  const parent = useBreadcrumbs()?.items.at(-1)
  const returnTo = useReturnTo()
  const toParent = parent && { icon: 'arrow-left' as const, label: word('go-back'), uri: parent.uri }
  const back: Action | undefined = action ?? toParent
  if (!back) return null
  const { uri } = back
  const shown = typeof uri === 'string' ? { ...back, onAction: () => returnTo(uri) } : back
  return <ActionIconButton action={shown} size="large" />
}

/** In pixels: below it a title and two actions don't fit beside each other. */
const narrowPhoneWidth = 380

/** On a phone the title needs its room too: what there is no place for is in a menu. */
function PageActions({ actions }: { actions: readonly PageAction[] }) {
  const isPhone = useBreakpoint('Exactly', 'sm')
  const places = useWindowSize().width < narrowPhoneWidth ? 1 : 2
  const shownCount = isPhone && actions.length > places ? places - 1 : actions.length
  return (
    <>
      {actions.slice(0, shownCount).map((action) => (
        <ActionIconButton key={action.key} action={action} size="large" />
      ))}
      <MoreActionsButton actions={actions.slice(shownCount)} />
    </>
  )
}

const slideDown = keyframes`
  from {
    transform: translateY(-100px);
  }
`

const Bar = styled('header', ownProps())<{ isAway: boolean }>`
  flex: none;
  box-sizing: content-box;
  display: flex;
  align-items: center;
  height: 3.25rem;
  transform: ${({ isAway }) => (isAway ? 'translateY(-100px)' : 'none')};
  transition: transform ${drawerTransition};
  animation: ${slideDown} ${drawerTransition};

  /* room for the title, also with large letters, and height for a thumb */
  button {
    justify-content: center;
    min-width: min(2.5rem, 11.25vw);
    min-height: 2.75rem;
    padding: 0;
    font-size: min(${fontSize(4)}, 6.5vw);

    @media (max-width: ${narrowPhoneWidth}px) {
      min-width: min(2.25rem, 11.25vw);
    }

    > span:not(.icon) {
      font-size: min(${fontSize(1)}, 4vw);
    }
  }
`

const TitleArea = styled.div`
  flex: 1 1 0;
  min-width: 0;

  > span {
    display: flex;
    align-items: center;
    height: 3.25rem;
    padding-left: ${space(1)};
  }
`

const Title = styled.h1`
  margin: 0;
  margin-inline: ${space(1)};
  overflow: hidden;
  ${longWordStyle}
  ${headingFontStyle}
  font-size: ${fontSize(3)};

  /* a long title takes two lines */
  display: -webkit-box;
  -webkit-box-orient: vertical;
  -webkit-line-clamp: 2;

  ${mediaBelow('sm')} {
    font-size: min(${fontSize(2)}, 5.2vw);
  }
`

const ProfileLink = styled(RouterLink)`
  display: flex;
  padding: 0.375rem;
  margin-right: 0.375rem;
  border-radius: ${radius()};
`
