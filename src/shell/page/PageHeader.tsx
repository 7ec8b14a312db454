import styled from '@emotion/styled'
import { type ReactNode, useEffect } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { KeyboardShortcutHint } from '@/ui/keyboard/KeyboardShortcutHint'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { PageHeaderBar, PageHeaderSpacer } from '@/ui/page/PageLayout'
import { Tags } from '@/ui/primitives/Tags'
import { Heading } from '@/ui/primitives/text/Heading'
import { TruncatedText } from '@/ui/primitives/text/TruncatedText'
import { space, themeColor } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { useBreadcrumbs } from '../routes/BreadcrumbProvider'
import { Breadcrumbs } from '../routes/Breadcrumbs'
import { useTabs } from '../tabs/context'
import { useFrameTools } from '../topbar/tools'
import { useViewsContext } from '../views/viewsContext'
import { type PageContextValue, usePageContext } from './context'
import { useSetDocumentTitle } from './documentTitle'
import { parentKey, usePageAction } from './headerActions'
import { PageHeaderActions } from './PageHeaderActions'
import { usePageIsLoading, usePageParts } from './pageParts'
import { UnseenPageTitle } from './UnseenPageTitle'

const maximizeShortcut = 'meta.shift.f'

/** The longest title that shows whole. */
const longestTitle = 70

/** The bar above a page; where the screen is small the app's own bar has its title and actions. */
export function PageHeader({ children }: { children?: ReactNode }) {
  const page = usePageContext()
  const { ViewsPageHeader } = usePageParts()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  useDocumentTitleOf(page, isTouchOrSmall)
  const isOutermost = page?.isNested === false
  useWayToParent(isOutermost && isTouchOrSmall)
  useMaximizeShortcut(isOutermost)
  if (!page || isTouchOrSmall) return null
  const isEmpty = !page.hasOwnTitle && !page.quickSearch && !children
  return (
    <>
      {isOutermost && (page.hideHeader || ViewsPageHeader) && <UnseenPageTitle title={page.title} />}
      <PageHeaderBar className={page.hideHeader || isEmpty ? 'hidden' : undefined}>
        <PageHeaderTitle page={page} />
        {children}
        <PageHeaderSpacer />
        <PageQuickSearch />
        {isOutermost && (
          <>
            <PageHeaderActions />
            <WorkspaceButtons />
          </>
        )}
      </PageHeaderBar>
      {!page.hideHeader && <LoadingBar isLoading={page.isLoading} isUnderHeader={!isEmpty} />}
    </>
  )
}

/** Lies in the free edge of the header: a page may begin with small labels, which it would cut. */
const LoadingBar = ({ isLoading, isUnderHeader }: { isLoading: boolean; isUnderHeader: boolean }) =>
  (usePageIsLoading() ?? isLoading) && <ProgressBar position={isUnderHeader ? 'bottom' : 'top'} />

function useDocumentTitleOf(page: PageContextValue | null, isTouchOrSmall: boolean) {
  const { ViewsPageHeader } = usePageParts()
  const setDocumentTitle = useSetDocumentTitle()
  const { icon, isNested = true } = page ?? {}
  const { tt } = useI18n()
  const view = useViewsContext()?.view
  const title = view ? tt(view.title) : page?.title
  // the select of saved views sets a title of its own
  const isOwn = !isNested && (!ViewsPageHeader || isTouchOrSmall)
  useEffect(() => {
    if (isOwn) setDocumentTitle(title, icon)
  }, [isOwn, title, icon, setDocumentTitle])
}

/** The app's own bar has no room for the way to the page, but for the last step back of it. */
function useWayToParent(isWanted: boolean) {
  const { word } = useI18n()
  const uri = useBreadcrumbs()?.items.at(-1)?.uri
  usePageAction(
    isWanted && uri !== undefined && { key: parentKey, icon: 'arrow-left', label: word('go-back'), uri },
    [uri],
  )
}

/** Only the tab that shows hears the keys, and of its pages only the outermost listens. */
function useMaximizeShortcut(isOutermost: boolean) {
  const setIsMaximized = useTabs()?.setIsMaximized
  useKeyboardShortcut(maximizeShortcut, () => setIsMaximized?.((wasMaximized) => !wasMaximized), {
    allowInInputs: true,
    disabled: !isOutermost || !setIsMaximized,
  })
}

function PageHeaderTitle({ page }: { page: PageContextValue }) {
  const { ViewsPageHeader } = usePageParts()
  const { title, icon, subTitle, badges, hasOwnTitle } = page
  if (!hasOwnTitle) return null
  return (
    <TitleArea>
      {ViewsPageHeader ? (
        <ViewsPageHeader pageTitle={title} pageIcon={icon} />
      ) : (
        <Heading
          element="h3"
          level={page.isNested ? undefined : 1}
          color="primary"
          icon={icon}
          breadcrumb={<Breadcrumbs />}
        >
          <TruncatedText text={title} maxLength={longestTitle} />
          {subTitle && (
            <SubTitle>
              <IconGlyph icon="arrow-right" size="sm" /> {subTitle}
            </SubTitle>
          )}
        </Heading>
      )}
      {badges.length > 0 && <Tags tags={badges} fontSize={1} />}
    </TitleArea>
  )
}

function PageQuickSearch() {
  const { QuickSearch } = usePageParts()
  const { t } = useI18n('modules.page.header')
  return QuickSearch && <QuickSearch placeholder={t('search')} />
}

/** The page may cover the app's own bar, which then lends it the messages. */
function WorkspaceButtons() {
  const workspace = useTabs()
  const { MessagesButton } = useFrameTools()
  const { t } = useI18n('modules.page.header')
  if (!workspace) return null
  const { isMaximized, setIsMaximized } = workspace
  return (
    <>
      {isMaximized && MessagesButton && <MessagesButton />}
      <IconButton
        icon={isMaximized ? 'down-left-and-up-right-to-center' : 'up-right-and-down-left-from-center'}
        title={t(isMaximized ? 'restore' : 'maximize')}
        tooltip={{ children: <KeyboardShortcutHint keys={maximizeShortcut} /> }}
        tooltipPlacement="bottom-center"
        muted
        onClick={() => setIsMaximized(!isMaximized)}
      />
    </>
  )
}

/** As wide as its text, or as there is room; from its least width on the actions go below it. */
const TitleArea = styled.div`
  && {
    flex: 1000 1 12rem;
    max-width: max-content;
    display: flex;
    align-items: center;
    gap: ${space(3)};
    min-width: 0;
  }
`

const SubTitle = styled.span`
  margin-left: ${space(1)};
  color: ${themeColor('muted')};
`
