/*
 * Renders a card that points the user to the mobile app, or nothing when one of four things holds:
 * the tenant's settings turn it off for this type of user, the page already runs in the app, the
 * card was dismissed, or the user has entries in `fcm_tokens`. The dismissal is kept in local
 * storage behind an atom, so setting it also takes the card off the screen. Texts and store links
 * both depend on whether the tenant has its own `app_id`.
 */
import styled from '@emotion/styled'
import { useAtom } from 'jotai'
import { appConfig } from '@/core/api/config'
import { useAuthContext } from '@/core/auth/context'
import type { User } from '@/core/auth/user'
import { useDevice } from '@/core/device/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { useLocalStorageAtom } from '@/core/util/useLocalStorageAtom'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { keepPlace } from '@/ui/overlays/focusable'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'

const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'

/** Whether the user wants no more advertising of the app on this device. */
function useMobileAppAdDismissed() {
  // Tenant and user are both in the key, so people who share a browser dismiss the card each for
  // themselves: tenant 3 and user 14 give `T3.U14.HasDismissedMobileAppAd`. Without a user the id
  // is -1.
  const { id } = useTenant().tenant
  const userId = useAuthContext()?.user?.id ?? -1
  return useAtom(
    useLocalStorageAtom({
      key: `T${id}.U${userId}.HasDismissedMobileAppAd`,
      default: false,
      isUsable: isBoolean,
    }),
  )
}

/** Whether the agency wants users like this one to have the app. */
function useIsAdvertised(user: User | null | undefined): boolean {
  const { advertise_mobile_app_to_clients: toClients, advertise_mobile_app_to_workers: toWorkers } =
    useTenantSettings('Communication')
  if (user?.type === 'Worker') return Boolean(toWorkers)
  // Neither setting touches a user who is no worker and no client, or a missing user: for them
  // this is true.
  return user?.type !== 'Client' || Boolean(toClients)
}

/** Tells of the mobile app, until the user has it or has seen enough of this. */
export function MobileAppAdvertCard() {
  const { t } = useI18n('modules.mobile-shell.download-mobile-app')
  const user = useAuthContext()?.user
  const isAdvertised = useIsAdvertised(user)
  const [isDismissed, setIsDismissed] = useMobileAppAdDismissed()
  const { isMobileApp } = useDevice()
  const app = useTenant().tenant.app_id ? 'tenant-app' : 'dovrania-app'
  // Stands below the hooks, as React needs them to run in the same order on every render.
  if (!isAdvertised || isMobileApp || isDismissed || user?.fcm_tokens?.length) return null
  return (
    <CardListItem
      icon="mobile"
      title={t(`${app}.title`)}
      body={
        <Flex vertical gap={2}>
          <Markdown source={t(`${app}.body`)} />
          <AppStoreBadges />
        </Flex>
      }
      actions={[
        {
          key: 'dismiss',
          icon: 'close',
          title: t('dismiss'),
          variant: 'muted',
          onAction: () => keepPlace(() => setIsDismissed(true)),
        },
      ]}
    />
  )
}

/** The ways to the app in the stores of both kinds of phone. */
function AppStoreBadges() {
  const { app_id, app_store_url } = useTenant().tenant
  // With this fallback there is always a Google Play badge, while a tenant without `app_store_url`
  // gets no App Store badge.
  const id = encodeURIComponent(app_id || appConfig.defaultAppId)
  const badges = [
    {
      url: `https://play.google.com/store/apps/details?id=${id}`,
      image: '/badges/google-play.svg',
      text: 'Ontdek het op Google Play',
    },
    { url: app_store_url, image: '/badges/app-store.svg', text: 'Download in de App Store' },
  ]
  return (
    <Flex gap={2} wrap>
      {badges.map(
        ({ url, image, text }) =>
          url && (
            <a key={image} href={url} target="_blank" rel="noreferrer">
              <Badge src={image} alt={text} />
            </a>
          ),
      )}
    </Flex>
  )
}

const Badge = styled.img`
  display: block;
  height: 36px;
`
