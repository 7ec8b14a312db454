/*
 * Draws the trail that BreadcrumbProvider puts in its context, one link per item. It takes the
 * items ready made, with their addresses already filled in, and only looks up a title where an
 * item has none.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { TruncatedText } from '@/ui/primitives/text/TruncatedText'
import { fontSize, space, themeColor } from '@/ui/theme/styles'
import { type BreadcrumbItem, useBreadcrumbs } from './BreadcrumbProvider'
import { usePageTitle } from './usePageTitle'

/** The longest title that shows whole: the page's buttons stand beside it. */
const longestTitle = 50

/** The way to the current page, as links. */
export function Breadcrumbs() {
  const { t } = useI18n('modules.page.header')
  const items = useBreadcrumbs()?.items ?? []
  // An empty list and a missing provider both end here, so no empty landmark is left in the page.
  if (!items.length) return null
  return (
    <nav aria-label={t('breadcrumbs')}>
      <Trail>
        {items.map((item) => (
          <li key={`${item.routeKey} ${item.uri}`}>
            <BreadcrumbLink {...item} />
          </li>
        ))}
      </Trail>
    </nav>
  )
}

function BreadcrumbLink({ uri, routeKey, title }: BreadcrumbItem) {
  // Asked even when the item has its own title: a hook can't be called conditionally.
  const pageTitle = usePageTitle(routeKey)
  return (
    <Crumb to={uri}>
      <TruncatedText text={title ?? pageTitle} maxLength={longestTitle} />
    </Crumb>
  )
}

/**
 * The separator stands before each item that follows another, so three items get two of them.
 */
const Trail = styled.ol`
  display: flex;
  margin: 0;
  padding: 0;
  list-style: none;
  font-size: ${fontSize(0)};
  color: ${themeColor('muted')};

  > li + li::before {
    content: '>';
    padding: ${space(0, 1)};
  }
`

const Crumb = styled(RouterLink)`
  text-transform: uppercase;

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`
