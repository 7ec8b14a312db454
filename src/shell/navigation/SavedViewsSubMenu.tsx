import styled from '@emotion/styled'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import type { PageDefinition } from '@/core/routes/definition'
import { compareNaturally } from '@/core/text/naturalOrder'
import type { ViewType } from '@/domain/records/enumKeys'
import type { View } from '@/domain/records/settings'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { fontSize, ownProps, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { useSavedViews } from '../views/useSavedViews'
import { MenuSectionHeading } from './MenuSectionHeading'
import { NavigationMenuItem } from './NavigationMenuItem'

interface SavedViewsSubMenuProps {
  type: ViewType
  /** The page that the views are of. */
  route?: PageDefinition
  /** Its path, where there is no route to list. */
  path?: string
}

/** A page with its saved views, for the sub-menu of the page above it. */
export function SavedViewsSubMenu({ type, route, path = '' }: SavedViewsSubMenuProps) {
  const { publicViews, privateViews } = useSavedViews(type)
  const pagePath = route?.path ?? path
  return (
    <Block isInDrawer={useIsTouchOrSmallScreen()}>
      {route && <NavigationMenuItem item={{ ...route, path: `${pagePath}?view=` }} />}
      {publicViews.length > 0 && <SavedViewsList isPublic views={publicViews} path={pagePath} />}
      {privateViews.length > 0 && <SavedViewsList views={privateViews} path={pagePath} />}
    </Block>
  )
}

interface SavedViewsListProps {
  isPublic?: boolean
  views: readonly View[]
  path: string
}

function SavedViewsList({ isPublic = false, views, path }: SavedViewsListProps) {
  const t = useBundleTranslator('components.views.saved-views-sub-menu')
  const { tt } = useI18n()
  const entries = views
    .map(({ id, icon, title }) => ({ key: String(id), icon: icon ?? undefined, title: tt(title) }))
    .sort((one, other) => compareNaturally(one.title, other.title))
  return (
    <List>
      {!isPublic && <MenuSectionHeading>{t('title.private')}</MenuSectionHeading>}
      {entries.map((entry) => (
        <NavigationMenuItem key={entry.key} sub item={{ ...entry, path: `${path}?view=${entry.key}` }} />
      ))}
    </List>
  )
}

const Block = styled('div', ownProps())<{ isInDrawer: boolean }>`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  margin: ${space(0, -1)};
  padding: ${space(3, 1)};
  border-radius: ${radius()};
  background: ${({ isInDrawer, theme }) =>
    isInDrawer ? 'color-mix(in srgb, currentColor 10%, transparent)' : surfaceBackground()({ theme })};
`

const List = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  padding-left: 0.8em;
  font-size: ${fontSize(1)};
`
