import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { space } from '@/ui/theme/styles'
import { useTabs } from '../tabs/context'
import { getPaneId } from '../tabs/WorkspaceTabPane'

/** The Tab key and screen readers go on from the start of a page that has the focus. */
function focusPage(page: HTMLElement | null) {
  if (!page) return
  // only while it has the focus: a click beside its controls must not focus the page
  page.tabIndex = -1
  page.addEventListener('blur', () => page.removeAttribute('tabindex'), { once: true })
  page.focus({ preventScroll: true })
}

/** The first stop of the Tab key, seen only with the focus: it leads past all that stands around the pages. */
export function SkipToContent() {
  const t = useBundleTranslator('main.navigation')
  const activeTab = useTabs()?.activeTab
  const findPage = () =>
    activeTab ? document.getElementById(getPaneId(activeTab)) : document.querySelector('main')
  return (
    <Place>
      <Button label={t('skip-to-content')} onClick={() => focusPage(findPage())} />
    </Place>
  )
}

const Place = styled.div`
  position: fixed;
  top: ${space(1)};
  left: ${space(1)};
  z-index: 20;

  &:not(:focus-within) {
    clip-path: inset(50%);
    pointer-events: none;
  }
`
