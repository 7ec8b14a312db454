/*
 * Wraps its children in the providers that components read from, around one fixed tenant. The
 * theme is read from local storage once, when the module loads, so a changed `gallery-theme` shows
 * after a reload. Locale, theme and tenant lie outside I18nProvider and FeedbackProvider, so those
 * two can read them as well as the children.
 */
import { isPlainObject } from 'es-toolkit'
import type { ReactNode } from 'react'
import { I18nProvider } from '@/core/i18n/I18nProvider'
import { LocaleProvider } from '@/core/i18n/locale'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import type { ThemeInput } from '@/core/theme/themeInput'
import { readStored } from '@/core/util/persistentValue'
import { CoreScreensProvider } from '../CoreScreensProvider'
import { FeedbackProvider } from '../feedback/FeedbackProvider'
import { GlobalStyles } from '../layout/GlobalStyles'
import { LayoutProvider } from '../layout/LayoutProvider'
import { ThemeProvider } from '../theme/ThemeProvider'

const noTheme = { theme: {}, font_css: '', logo_base64: '' }

const tenant: Tenant = {
  id: 1,
  name: 'Vlot Uitzendbureau',
  theme: { public: noTheme, app: noTheme },
  domains: [],
  initialization_state: 'SetupComplete',
  social_sign_on_enabled: false,
  social_sign_on_providers: [],
  locales: ['nl', 'en', 'de', 'fr'],
}

/**
 * One object for the whole page: a new one in each render would make the readers of TenantContext
 * render again. Its `refetch` resolves without changing the tenant.
 */
const selected = { domain: null, tenant, refetch: async () => {} }

/**
 * Tests the outer shape only: an array or null is turned down, while the keys inside go unchecked.
 */
const isThemeInput = (value: unknown): value is ThemeInput => isPlainObject(value)

/** A tenant's theme to look at the components in, as JSON in local storage. */
const chosenTheme = readStored('gallery-theme', isThemeInput)

/** What components need around them; the texts come from the platform that runs beside the page. */
export const Surroundings = ({ children }: { children: ReactNode }) => (
  <LocaleProvider>
    <ThemeProvider theme={chosenTheme}>
      <GlobalStyles />
      <CoreScreensProvider>
        <LayoutProvider>
          <TenantContext value={selected}>
            <I18nProvider>
              <FeedbackProvider>{children}</FeedbackProvider>
            </I18nProvider>
          </TenantContext>
        </LayoutProvider>
      </CoreScreensProvider>
    </ThemeProvider>
  </LocaleProvider>
)
