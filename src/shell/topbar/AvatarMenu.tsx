/*
 * Shows the signed-in user's photo as a button that opens a popover with a list of actions, and
 * shows nothing while there is no user. The open state lives in the menu component: the popover
 * reports its toggles to it, and a selected entry closes it. The entries come from a hook that
 * gathers theme, sync, login and language and rebuilds the list at each render, so labels and
 * icons follow the current state. What an entry does is in its own onAction or uri.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { useSync } from '@/core/store/context'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import { formatPersonName } from '@/core/titles/personName'
import { ActionList, type ActionListEntry } from '@/ui/menus/ActionList'
import { Popover } from '@/ui/overlays/Popover'
import { Avatar } from '@/ui/primitives/Avatar'
import { LocaleFlag } from '@/ui/primitives/LocaleFlag'
import { useThemeContext } from '@/ui/theme/context'
import { radius } from '@/ui/theme/styles'
import { useMissingTextsActions } from '../i18n/MissingTextsProvider'
import { useConfirmedLogout } from '../sign-in/useConfirmedLogout'

/** The menu behind the user's photo. */
export function AvatarMenu() {
  const { user } = useAuth()
  const t = useBundleTranslator('main.avatar-menu')
  // Has to stay above the early return: the hooks inside must run in the same order at each
  // render, also when there is no user yet.
  const items = useAvatarMenuItems()
  const [isOpen, setIsOpen] = useState(false)
  if (!user) return null
  return (
    <Popover
      isOpen={isOpen}
      onToggle={setIsOpen}
      placement="bottom-end"
      trigger={
        <AvatarButton type="button" aria-label={t('label', { name: formatPersonName(user) })}>
          <Avatar user={user} size="medium" clickable />
        </AvatarButton>
      }
    >
      <ActionList items={items} onSelectItem={() => setIsOpen(false)} />
    </Popover>
  )
}

function useAvatarMenuItems(): ActionListEntry[] {
  const t = useBundleTranslator('main.avatar-menu')
  const { darkMode, setDarkMode } = useThemeContext()
  const { isStaff, lockToken } = useAuth()
  const logout = useConfirmedLogout()
  const sync = useSync()
  const { locale: currentLocale, switchLocale } = useLocale()
  // With nl, en and de for the tenant and nl in use, en and de remain, in the tenant's order.
  const otherLocales = useTenantLocales().filter((locale) => locale !== currentLocale)

  // Made apart from the list so that it can be spread in for staff alone; for others an empty
  // array leaves no gap.
  const lockScreen: ActionListEntry = {
    key: 'lock-screen',
    label: t('lock-screen'),
    icon: 'lock',
    onAction: () => lockToken(),
  }
  return [
    {
      key: 'darkmode',
      label: t(darkMode ? 'darkmode.disable' : 'darkmode.enable'),
      icon: darkMode ? 'brightness' : 'moon-stars',
      variant: 'info',
      // Flips the value of this render, the same one that chose the label and icon above.
      onAction: () => setDarkMode(!darkMode),
    },
    {
      key: 'sync',
      label: t('sync.hard'),
      icon: 'refresh',
      variant: 'danger',
      onAction: () => sync(true),
    },
    'separator',
    {
      key: 'my-profile',
      label: t('my-profile'),
      icon: 'address-card',
      variant: 'primary',
      uri: commonRoutes.myProfile.index,
    },
    'separator',
    ...useMissingTextsActions(),
    ...(isStaff ? [lockScreen] : []),
    { key: 'logout', label: t('logout'), icon: 'sign-out-alt', onAction: logout },
    ...otherLocales.map((locale, place) => ({
      // by its place: the pressed one stays, with the focus, until the menu gives that back
      key: `switch-locale-${place}`,
      label: t(`switch-locale.${locale}`),
      icon: <LocaleFlag locale={locale} size={16} />,
      onAction: () => switchLocale(locale),
    })),
  ]
}

const AvatarButton = styled.button`
  border-radius: ${radius()};
  font: inherit;
  cursor: pointer;
`
