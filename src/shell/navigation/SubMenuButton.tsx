/*
 * Draws a small chevron button that can be seen and clicked only while it has visible focus. It
 * keeps no state: the parent says whether the sub-menu is open and is told of a press.
 */
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { PageDefinition } from '@/core/routes/definition'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { contrastColor, radius, themeColor } from '@/ui/theme/styles'
import { usePageTitle } from '../routes/usePageTitle'

interface SubMenuButtonProps {
  page: PageDefinition
  isOpen: boolean
  onOpen: () => void
}

/** Opens a sub-menu without a mouse; it shows while it has the focus. */
export function SubMenuButton({ page, isOpen, onOpen }: SubMenuButtonProps) {
  const t = useBundleTranslator('main.navigation')
  const title = usePageTitle(page.key)
  return (
    <Button type="button" aria-expanded={isOpen} aria-label={t('sub-menu', { title })} onClick={onOpen}>
      <IconGlyph icon="chevron-right" />
    </Button>
  )
}

/**
 * Opacity rather than display hides it, so the Tab key still reaches it; meanwhile a click at its
 * place goes to what lies beneath.
 */
const Button = styled.button`
  position: absolute;
  top: 0.5rem;
  right: 0.125rem;
  padding: 0.6rem 0.125rem;
  border-radius: ${radius()};
  background: ${themeColor('body')};
  color: ${contrastColor('body')};
  font-size: 0.75rem;

  &:not(:focus-visible) {
    opacity: 0;
    pointer-events: none;
  }
`
