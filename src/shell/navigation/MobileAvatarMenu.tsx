/*
 * Offers signing out, a full sync and the switch between light and dark in a bar. The sync runs in
 * a hook of its own, which keeps a busy flag for the button, reports the outcome, and closes the
 * drawer only after a success, so that a failure leaves the person at the button.
 */
import styled from '@emotion/styled'
import { useStore } from 'jotai'
import { useState } from 'react'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSync, useSyncContext } from '@/core/store/context'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useSetDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { useThemeContext } from '@/ui/theme/context'
import { contrastColor, space, themeColor } from '@/ui/theme/styles'
import { useConfirmedLogout } from '../sign-in/useConfirmedLogout'
import { drawerActionBarHeight } from './measures'

/** What people do with their session on a phone, at the bottom of the drawer. */
export function MobileAvatarMenu() {
  const t = useBundleTranslator('main.mobile-avatar-menu')
  const logout = useConfirmedLogout()
  const { darkMode, setDarkMode } = useThemeContext()
  // The message is translated here because it belongs to this menu's bundle; the hook's own
  // translator is made without naming one.
  const { isSyncing, syncFully } = useFullSync(t('refreshed'))
  const { bottom } = useSafeArea()
  return (
    <MobileDrawerActionBar style={{ paddingBottom: bottom }}>
      <LinkButton size="small" icon="sign-out" label={t('logout')} onClick={logout} />
      <LinkButton
        size="small"
        icon="sync"
        label={t('sync.hard')}
        isLoading={isSyncing}
        disabled={isSyncing}
        onClick={syncFully}
      />
      <LinkButton
        size="small"
        icon={darkMode ? 'house-day' : 'house-night'}
        label={t(darkMode ? 'darkmode.disable' : 'darkmode.enable')}
        onClick={() => setDarkMode(!darkMode)}
      />
    </MobileDrawerActionBar>
  )
}

function useFullSync(doneMessage: string) {
  const sync = useSync()
  // Undefined without a sync context; the check for outdated records is then skipped.
  const isOutdatedAtom = useSyncContext()?.isOutdatedAtom
  // The store is asked directly after the sync has ended. A value taken while rendering would be
  // the one from before the tap.
  const store = useStore()
  const t = useBundleTranslator()
  const feedback = useFeedback()
  const setDrawerIsOpen = useSetDrawerIsOpen()
  const [isSyncing, setIsSyncing] = useState(false)
  async function syncFully() {
    setIsSyncing(true)
    try {
      await sync(true)
      // it ends without an error when it fails, too
      if (isOutdatedAtom && store.get(isOutdatedAtom)) {
        feedback?.toast.error(t('outdated-records'))
        return
      }
      feedback?.toast.success(doneMessage)
      setDrawerIsOpen(false)
    } catch (error) {
      await feedback?.showError(error)
    } finally {
      // Also reached by the early return above. After an exception it waits until the error has
      // been shown, so the button stays busy until then.
      setIsSyncing(false)
    }
  }
  return { isSyncing, syncFully }
}

/**
 * With content-box the safe area at the bottom is added to the minimum height: 20px of inset make
 * the bar 20px taller instead of squeezing the buttons. As only a minimum is set, wrapped buttons
 * can make it grow.
 */
const MobileDrawerActionBar = styled.div`
  flex: none;
  box-sizing: content-box;
  display: flex;
  flex-wrap: wrap;
  align-items: stretch;
  justify-content: center;
  gap: ${space(0, 4)};
  min-height: ${drawerActionBarHeight}rem;
  background: ${themeColor('secondary')};
  color: ${contrastColor('secondary')};

  > button {
    min-height: 2.75rem;
    color: inherit;
  }

  > button:focus-visible {
    outline-color: currentColor;
    outline-offset: -4px;
  }
`
