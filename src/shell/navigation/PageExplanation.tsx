import styled from '@emotion/styled'
import { useAuthContext } from '@/core/auth/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { PageDefinition } from '@/core/routes/definition'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useSetDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { fontSize, longWordStyle, ownProps, radius, space, themeColor } from '@/ui/theme/styles'
import { usePageTitle } from '../routes/usePageTitle'
import { hasMenuPages } from './menuPages'
import { softGradient } from './softGradient'

/** Tells workers, many of whom are here now and then, what a page is for. */
export function PageExplanation({ route }: { route: PageDefinition }) {
  const userType = useAuthContext()?.user?.type.toLowerCase() ?? 'worker'
  const t = useBundleTranslator(`${userType}.page-explanation`)
  const title = usePageTitle(route.key)
  const isInDrawer = useIsTouchOrSmallScreen()
  const setDrawerIsOpen = useSetDrawerIsOpen()
  return (
    <Explanation isInDrawer={isInDrawer}>
      <Markdown source={t(route.key, { defaultValue: '' })} />
      {isInDrawer && !hasMenuPages(route) && (
        <PageLink to={route.path} onClick={() => setDrawerIsOpen(false)}>
          {t('button', { title })}
          <IconGlyph icon="chevron-right" />
        </PageLink>
      )}
    </Explanation>
  )
}

const Explanation = styled('div', ownProps())<{ isInDrawer: boolean }>`
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  gap: ${space(3)};
  font-size: ${fontSize(1)};
  color: ${({ isInDrawer, theme }) => (isInDrawer ? 'inherit' : themeColor('muted')({ theme }))};
`

const PageLink = styled(RouterLink)`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(0, 2)};
  max-width: 100%;
  min-height: 2.75rem;
  ${longWordStyle}
  /* in pixels: large letters need the room */
  padding: 4px 12px;
  border-radius: ${radius()};
  background: ${softGradient};
  font-size: ${fontSize(2)};

  &:focus-visible {
    outline-color: currentColor;
  }
`
