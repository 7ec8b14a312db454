import '@/core/device/olderPhones'
import { StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import { keepTranslatedTexts } from '@/core/device/pageTranslation'
import { isInMobileShell, shell } from '@/core/device/shell'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { publicPatterns } from '@/domain/publicRoutes'
import { injectFeedbackWidget } from '@/shell/feedbackWidget'
import { AppRoot } from './AppRoot'
import { signingPattern } from './SigningRouter'

if (isInMobileShell()) {
  shell.notifyAppReady().catch((error) => console.warn('Failed telling that the app is ready', error))
}

keepTranslatedTexts()

const element = document.getElementById('app')
if (!element) throw new Error('The page has no place for the app')

createRoot(element).render(
  <StrictMode>
    <AppRoot domain={window.location.hostname} />
  </StrictMode>,
)

// who has such an address can sign, or gets into somebody's account
const secretPatterns = [signingPattern, publicPatterns.resetPassword, publicPatterns.confirmEmail]
injectFeedbackWidget(getAppBrowserHistory(), secretPatterns)

// what most visits need next comes in while the agency is being found; whoever needs it asks again
import('@/shell/sign-in/SignInScreens').catch(() => {})
