/*
 * Shows the facts of one account, with links to its worker profiles and, under a condition, a way
 * to delete it. The delete form appears only if the account has no profile that matches its own
 * type. Its action name is made from that type, so Worker gives delete_worker_user, and a new type
 * needs a server action named likewise. After deletion the user is led to the index of users.
 */
import type { User, UserType as UserTypeKey } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { UserSignupState, UserType } from '@/domain/enums/people'
import type { ClientContact, Worker } from '@/domain/records/people'
import { DeleteModelForm } from '@/shell/deleteModel/DeleteModelForm'
import { Page } from '@/shell/page/Page'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { Flex } from '@/ui/primitives/layout/Flex'
import { TextLink } from '@/ui/primitives/text/TextLink'

/**
 * Both lists are optional: an account may come without them, and the code below treats a missing
 * list like an empty one.
 */
interface DetailedUser extends User {
  workers?: Worker[]
  client_contacts?: ClientContact[]
}

/** Whether someone works here or for a client: then the account goes with that profile only. */
function hasProfile({ type, workers, client_contacts }: DetailedUser): boolean {
  // Only the list for the account's own type counts: a Client with a worker record but no client
  // contacts has no profile here. Staff has no list, so a staff account can be deleted from this
  // page. The Record type makes the compiler ask for an entry when a user type is added.
  const profiles: Record<UserTypeKey, unknown[] | undefined> = {
    Worker: workers,
    Client: client_contacts,
    Staff: undefined,
  }
  return Boolean(profiles[type]?.length)
}

/** What the agency knows of an account. */
export function UserDetailsPage({ user }: { user: DetailedUser }) {
  const { t, word } = useI18n('staff.users.details')
  const { formatDateTime } = useLocale()
  const { index } = staffRoutes.settings('users')
  // An account without a flow, or with one that isn't among the resources, finds nothing, and the
  // list then shows a dash for its title.
  const flow = useOptionalSyncResource('signupFlows').find(({ id }) => id === user.signup_flow_id)
  // Moments that never came, such as a first login, are written as a dash and don't reach the
  // formatter.
  const writeMoment = (moment: string | null | undefined) => (moment ? formatDateTime(moment) : '-')
  return (
    <Page type="Content">
      <Flex vertical gap={3}>
        <KeyValueList
          items={[
            { key: 'type', title: <EnumValueIcon withLabel enumeration={UserType} value={user.type} /> },
            { key: 'signup_flow', title: flow?.title ?? '-' },
            {
              key: 'signup_state',
              // who never signed up has none
              title: user.signup_state ? (
                <EnumValueIcon withLabel enumeration={UserSignupState} value={user.signup_state} />
              ) : (
                '-'
              ),
            },
            { key: 'email', title: <TextLink href={`mailto:${user.email}`}>{user.email}</TextLink> },
            { key: 'created_at', title: writeMoment(user.created_at) },
            user.login_disabled && { key: 'login_disabled', title: word('yes') },
            { key: 'last_login_at', title: writeMoment(user.last_login_at) },
            { key: 'email_verified_at', title: writeMoment(user.email_verified_at) },
          ]}
        />
        <Flex wrap gap={2} padding={[0, 3]}>
          {compact(user.workers ?? []).map(({ id }) => (
            <Button
              key={id}
              icon={modelIcons.worker.icon}
              label={t('worker-profile')}
              linkTo={staffRoutes.workers.show(id).$}
            />
          ))}
        </Flex>
        {!hasProfile(user) && (
          <ContentSection title={t('delete-user')} icon="trash" color="danger">
            <DeleteModelForm
              model={user}
              action={`delete_${user.type.toLowerCase()}_user`}
              onDeleted={() => index}
            />
          </ContentSection>
        )}
      </Flex>
    </Page>
  )
}
