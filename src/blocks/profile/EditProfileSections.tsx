/*
 * Lays out the forms for one person's profile under each other, each under its own heading. The
 * user is enough for the photo, the password and the pin code; the basics and the company also
 * need a worker record, which is passed in or else looked up by user id. A section without its
 * record is left out with its heading, and so is one that the caller didn't ask for.
 */
import type { ReactNode } from 'react'
import { EditWorkerForm } from '@/blocks/worker-edit/EditWorkerForm'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { IconName } from '@/ui/icons/iconNames'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Heading } from '@/ui/primitives/text/Heading'
import { AvatarEditor } from './avatar/AvatarEditor'
import { CompanyDetailsForm } from './company/CompanyDetailsForm'
import { ChangePasswordForm } from './security/ChangePasswordForm'
import { SetPinCodeForm } from './security/SetPinCodeForm'

type ProfileSection = 'avatar' | 'basics' | 'company' | 'password' | 'pinCode'

interface EditProfileSectionsProps {
  user: User
  /** By default all. */
  sections?: readonly ProfileSection[]
  /** By default the one that the user is. */
  worker?: Worker
  /**
   * Handed to the basics and company forms only; the photo, password and pin code don't report
   * back through it.
   */
  onSuccess?: () => unknown
}

/** What staff can change of someone's profile. */
export function EditProfileSections({ user, sections, worker, onSuccess }: EditProfileSectionsProps) {
  const { t } = useI18n('components.profiles.edit-profile')
  const workers = useOptionalSyncResource('workers')
  // A given worker wins over the lookup. For a user of another type, or one whose record isn't
  // among the workers, this is undefined, and the filter below drops the two parts that need it.
  const own =
    worker ?? (user.type === 'Worker' ? workers.find(({ user_id }) => user_id === user.id) : undefined)
  // The order here is the order on screen, whatever the order in sections. An empty sections array
  // shows nothing, as only undefined falls through to true.
  const parts: [ProfileSection, title: string, IconName, ReactNode][] = [
    ['avatar', 'avatar', 'camera', <AvatarEditor key="avatar" user={user} worker={own} />],
    ['basics', 'edit', 'pencil', own && <EditWorkerForm key="basics" worker={own} onSuccess={onSuccess} />],
    [
      'company',
      'company',
      'suitcase',
      own && <CompanyDetailsForm key="company" worker={own} redirectTo={null} onSuccess={onSuccess} />,
    ],
    ['password', 'password', 'lock', <ChangePasswordForm key="password" user={user} />],
    ['pinCode', 'pincode', 'user-shield', <SetPinCodeForm key="pinCode" user={user} takesFocus={false} />],
  ]
  return (
    <Flex vertical gap={4} padding={3}>
      {parts
        .filter(([key, , , content]) => content && (sections?.includes(key) ?? true))
        .map(([key, title, icon, content]) => (
          <section key={key}>
            <Heading element="h3" icon={icon} margin={[0, 0, 2]}>
              {t(title)}
            </Heading>
            {content}
          </section>
        ))}
    </Flex>
  )
}
