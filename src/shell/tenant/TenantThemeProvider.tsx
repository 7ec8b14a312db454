import { type ReactNode, useLayoutEffect } from 'react'
import { appConfig } from '@/core/api/config'
import { useTenant } from '@/core/tenant/context'
import { ThemeProvider } from '@/ui/theme/ThemeProvider'

interface TenantThemeProviderProps {
  /** The agency has a look for its logged-out pages and one for the app. */
  type: 'public' | 'app'
  children: ReactNode
}

/** Dresses the screens below it in the agency's colours, fonts and logo. */
export function TenantThemeProvider({ type, children }: TenantThemeProviderProps) {
  const { id, theme } = useTenant().tenant
  const { theme: input, font_css, logo_base64 } = theme[type]
  return (
    <ThemeProvider
      theme={input}
      fontCSS={font_css}
      logoUrl={logo_base64}
      logoUrlDarkMode={(type === 'app' && theme.app.logo_dark_mode_base64) || undefined}
      disableDarkMode={type === 'public'}
    >
      {Boolean(theme.favicon) && <TenantFavicons folder={`${appConfig.rootUrl}/favicon/${id}`} />}
      {children}
    </ThemeProvider>
  )
}

function TenantFavicons({ folder }: { folder: string }) {
  useManifest(`${folder}/manifest.json`)
  return (
    <>
      <link rel="apple-touch-icon" sizes="180x180" href={`${folder}/apple-touch-icon-180x180.png`} />
      <link rel="icon" type="image/png" sizes="32x32" href={`${folder}/favicon-32x32.png`} />
      <link rel="icon" type="image/png" sizes="16x16" href={`${folder}/favicon-16x16.png`} />
    </>
  )
}

/** Browsers read the page's first manifest only, so the agency's takes the place of the product's. */
function useManifest(address: string) {
  useLayoutEffect(() => {
    const link = document.head.querySelector<HTMLLinkElement>('link[rel="manifest"]')
    if (!link) return
    const previous = link.href
    link.href = address
    return () => {
      link.href = previous
    }
  }, [address])
}
