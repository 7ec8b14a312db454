/*
 * Shows the user's avatar and a list of links to the parts of the profile, with the running
 * version below. Which links appear depends on whether there is a worker, whether the user is
 * staff and what the device offers for biometrics. The hook useProfileEntries decides that and
 * returns plain entries, which the page turns into cards with texts and routes.
 */
import { useQuery } from '@tanstack/react-query'
import { AvatarEditor } from '@/blocks/profile/avatar/AvatarEditor'
import { useSelfBillingCompanyWarning } from '@/blocks/profile/company/useSelfBillingCompanyWarning'
import { appConfig, productionApiUrl } from '@/core/api/config'
import { BiometricsMethod, useBiometrics } from '@/core/auth/biometrics'
import { useAuth } from '@/core/auth/context'
import { isInMobileShell, shell } from '@/core/device/shell'
import { useI18n } from '@/core/i18n/useI18n'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { compact } from '@/core/util/lists'
import { useCreatableDocumentTypes } from '@/domain/documents/useCreatableDocumentTypes'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { useHasWorkToInvoice } from '@/domain/workers/useHasWorkToInvoice'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useHasTabs } from '@/shell/frame/settings'
import { Page } from '@/shell/page/Page'
import type { IconName } from '@/ui/icons/iconNames'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'

interface ProfileEntry {
  /**
   * Serves three ends: the card's key, the route that it links to and the start of its text keys.
   * A new entry therefore needs a route under myProfile and texts of the same name.
   */
  key: Exclude<keyof typeof commonRoutes.myProfile, 'index'>
  /** Which of its texts it has. */
  variant?: string
  icon: IconName
  /**
   * Already translated, unlike the title and body, which the page looks up from the key.
   */
  warning?: string
}

/** Who someone is here, and the way to all that they can change about it. */
export function MyProfileIndexPage() {
  const { t } = useI18n('auth.my-profile.index')
  const { user } = useAuth()
  const worker = useCurrentWorker()
  const entries = useProfileEntries()
  return (
    <Page type={useHasTabs() ? 'Content' : 'Bare'} scroll>
      <Flex vertical gap={3} padding={3}>
        {user && <AvatarEditor user={user} worker={worker} />}
        <CardList
          margin={0}
          items={entries.map(({ key, variant, icon, warning }) => {
            // The documents entry with variant "upload" reads "documents.upload.title" and
            // "documents.upload.body"; the password entry, without a variant, reads
            // "password.title".
            const texts = variant ? `${key}.${variant}` : key
            return {
              key,
              icon,
              warning,
              title: t(`${texts}.title`),
              body: t(`${texts}.body`),
              linkTo: commonRoutes.myProfile[key],
            }
          })}
        />
        <AppVersion />
      </Flex>
    </Page>
  )
}

/**
 * Lists the entries in the order in which they are shown. The hooks run on every render, also
 * without a worker, because React needs them called in the same order; the conditions come after
 * them.
 */
function useProfileEntries(): ProfileEntry[] {
  const { t } = useI18n('auth.my-profile.index')
  const { isStaff } = useAuth()
  const worker = useCurrentWorker()
  const hasWorkToInvoice = useHasWorkToInvoice(worker)
  const canAddDocuments = useCreatableDocumentTypes({ worker }).length > 0
  const lacksCompanyDetails = useSelfBillingCompanyWarning()
  const { availableMethod: method } = useBiometrics()
  // A condition that fails leaves a falsy value in the list, which compact takes out. Staff get
  // either biometrics or the PIN code, depending on whether a method is available, and others get
  // neither. The password entry has no condition, so the list is never empty.
  return compact<ProfileEntry>([
    worker && { key: 'edit', icon: 'address-card' },
    worker && { key: 'preferences', icon: 'cog' },
    worker && { key: 'documents', variant: canAddDocuments ? 'upload' : 'no-upload', icon: 'file-alt' },
    hasWorkToInvoice && {
      key: 'company',
      icon: 'suitcase',
      warning: lacksCompanyDetails ? t('company.self-billing') : undefined,
    },
    isStaff &&
      method && {
        key: 'biometrics',
        variant: method,
        icon: BiometricsMethod.enum[method].icon,
      },
    isStaff && !method && { key: 'pinCode', icon: 'input-numeric' },
    { key: 'password', icon: 'pen-field' },
  ])
}

/**
 * Asks for both at once. Version 2.1.0 with live update 57 reads "v2.1.0 (update 57)", and without
 * an update just "v2.1.0".
 */
async function readVersion(): Promise<string> {
  const [{ version }, bundle] = await Promise.all([shell.getAppInfo(), shell.getLiveUpdateId()])
  return bundle ? `v${version} (update ${bundle})` : `v${version}`
}

/** For who asks for help: what runs here, and against which platform when that isn't the usual one. */
function AppVersion() {
  // Runs only inside the mobile shell, which readVersion asks for its details. In a browser the
  // version stays undefined and its line is left out.
  const { data: version } = useQuery({
    queryKey: ['app version'],
    queryFn: readVersion,
    enabled: isInMobileShell(),
  })
  // The two lines are independent: a browser on another platform shows only the address.
  return (
    <Flex gap={3} justifyContent="center">
      {version && (
        <Text muted fontSize={0}>
          {version}
        </Text>
      )}
      {appConfig.apiUrl !== productionApiUrl && (
        <Text muted fontSize={0}>
          {appConfig.apiUrl}
        </Text>
      )}
    </Flex>
  )
}
