/*
 * Fills the page with the ways to a newer app: a reload for everyone, and a store link on Android
 * and iOS. The wording depends on whether this runs as the mobile app, the links on the platform
 * that the device reports. It has no close handler, so the user stays here until the app is loaded
 * again.
 */
import { appConfig } from '@/core/api/config'
import { useDevice } from '@/core/device/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Code } from '@/ui/primitives/text/Code'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { PublicPageFrame } from '../tenant/PublicPageFrame'
import { reloadNewestVersion } from '../updates/reload'
import { apiVersion } from './apiVersion'

/**
 * The id is encoded, so that a character such as & in it can't begin another parameter of the
 * address.
 */
const googlePlayUrl = (appId: string) =>
  `https://play.google.com/store/apps/details?id=${encodeURIComponent(appId)}`

/** Stands in place of an app that is too old for the platform. */
export default function UpdateWindow({ serverVersion }: { serverVersion: number }) {
  const { t } = useI18n('main.api-compatibility-check.needs-update')
  const { isMobileApp, deviceInfo } = useDevice()
  // The two stores differ when the tenant has no value: Android falls back to the default id from
  // the configuration, while iOS has no fallback and leaves its button out. Without deviceInfo
  // neither button shows.
  const { app_id, app_store_url } = useTenant().tenant
  // Becomes part of the translation keys: mobile gives mobile.intro and mobile.refresh, web gives
  // web.intro and web.refresh. A text added in this way needs an entry under both.
  const kind = isMobileApp ? 'mobile' : 'web'
  return (
    <PublicPageFrame>
      <Window size="md" title={t('title')} icon="cloud-download" withApiUrlEasterEgg>
        <WindowSection>
          <Markdown source={t(`${kind}.intro`)} />
        </WindowSection>
        <WindowSection>
          <Flex vertical gap={2}>
            <Button label={t(`${kind}.refresh`)} icon="refresh" onClick={() => reloadNewestVersion()} />
            {deviceInfo?.platform === 'android' && (
              <Button
                plain
                label={t('mobile.google')}
                icon="google-play"
                href={googlePlayUrl(app_id ?? appConfig.defaultAppId)}
                openLinkInNewWindow
              />
            )}
            {deviceInfo?.platform === 'ios' && app_store_url && (
              <Button
                plain
                label={t('mobile.ios')}
                icon="app-store-ios"
                href={app_store_url}
                openLinkInNewWindow
              />
            )}
          </Flex>
        </WindowSection>
        <WindowSection footer>
          <Code inline fontSize={0} color="muted">
            {`Server v${serverVersion} > App v${apiVersion}`}
          </Code>
        </WindowSection>
      </Window>
    </PublicPageFrame>
  )
}
