/*
 * Offers the sub-pages of the current route as options whose values are their addresses, so a
 * choice is simply a push to the history. The selected option is derived from the current address
 * on each draw, and no state is kept here.
 */
import styled from '@emotion/styled'
import { useHistory, useLocation } from '@/core/router/context'
import { usePageRoute } from '@/core/routes/pageRoute'
import { toIconName } from '@/ui/icons/toIconName'
import { Select } from '@/ui/select/Select'
import { space, themeColor } from '@/ui/theme/styles'
import { toPageTitleKey, useAppTranslator, usePageTitle } from '../routes/usePageTitle'
import { isSamePath, useSubPagePath } from './subPages'

/** The sub-pages of the current page as a choice, where there is no room for a menu beside them. */
export function SubNavigationSelect() {
  const history = useHistory()
  const { pathname } = useLocation()
  const route = usePageRoute()?.route
  const translate = useAppTranslator()
  const findPath = useSubPagePath()
  const title = usePageTitle()
  // Stays below the hooks, which React needs in the same order on each draw.
  if (!route?.sub) return null
  // Takes one level only; pages below a sub-page get no option.
  const options = route.sub
    .flatMap(({ pages }) => pages)
    .map((page) => ({
      value: findPath(page),
      label: page.title ?? translate(toPageTitleKey(page.titleKey ?? page.key)),
      icon: toIconName(page.icon),
    }))
  // At /klanten/7/contracten/nieuw the option /klanten/7/contracten is not the same path, so the
  // value becomes null and nothing is selected.
  return (
    <SelectBar>
      <Select<string>
        aria-label={title ?? undefined}
        options={options}
        value={options.find(({ value }) => isSamePath(value, pathname))?.value ?? null}
        onChange={(path) => history.push(path)}
        disableSearch
      />
    </SelectBar>
  )
}

const SelectBar = styled.nav`
  flex: none;
  display: flex;
  padding: ${space(1)};
  background: ${themeColor('background', '300')};
`
