/*
 * Serves both to add a staff member and to edit one, and the presence of a user decides which.
 * That choice sets the server action, the toast, the initial data, the password rule and whether
 * there are tabs at all. Saving and deleting both lead back to the staff list. Before a deletion,
 * a notice names the signing methods that are tied to this user.
 */
import { pick } from 'es-toolkit'
import { useMemo } from 'react'
import { PersonalDetailsFields } from '@/blocks/personal-details/PersonalDetailsFields'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { TabbedRoutePage } from '@/blocks/settings/TabbedRoutePage'
import { useServerAction } from '@/core/actions/useServerAction'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { StaffUserDetails } from '@/domain/actions/users'
import { DeleteModelForm } from '@/shell/deleteModel/DeleteModelForm'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { Tab } from '@/ui/tabs/Tab'

const { index } = staffRoutes.settings('staffUsers')
const newUser: Partial<StaffUserDetails> = {}

/** Someone who works at the agency: without a user it makes one. */
export function StaffUserForm({ user }: { user?: User }) {
  const { t } = useI18n('staff.staff-users.form')
  useReadPageAfterSync('users', user?.id)
  // The list that follows shows the change without a sync because it queries the API; a page that
  // relied on synced users would need one.
  const saveUser = useServerAction({
    action: user ? 'edit_staff_user' : 'create_staff_user',
    // the list reads the platform itself
    sync: false,
    toastMessage: t(user ? 'edited' : 'created'),
    redirectTo: index,
  })
  // Only the picked fields enter the form, so other properties of the user aren't sent back on
  // saving. The id goes along for an existing user; a new one starts from an empty object. A
  // password is required only for a new user, in step with the field being optional when editing.
  const form = useForm<StaffUserDetails>({
    initialData: useMemo(
      () =>
        user
          ? pick(user, ['id', 'first_name', 'last_name_prefix', 'last_name', 'email', 'phone_number'])
          : newUser,
      [user],
    ),
    validation: personalDetailsSchema({ requirePassword: !user }),
    onSubmit: saveUser,
  })
  return (
    <TabbedRoutePage hideTabs={!user}>
      <Tab id="formulier" icon="edit" title={t('tabs.form')}>
        <Form form={form}>
          <PersonalDetailsFields includeEmail includePassword={user ? 'optional' : true} />
          <FormActions
            submit={user ? { icon: 'edit', label: t('save') } : { icon: 'plus-square', label: t('create') }}
          />
        </Form>
      </Tab>
      {user && (
        <Tab id="delete" icon="trash" iconColor="danger" title={t('tabs.delete')} secondary>
          <SignerNotice userId={user.id} />
          <DeleteModelForm model={user} action="delete_staff_user" onDeleted={() => index} />
        </Tab>
      )}
    </TabbedRoutePage>
  )
}

/** New contracts would have nobody to sign them for the agency. */
function SignerNotice({ userId }: { userId: User['id'] }) {
  // Signing methods without private settings, or with another user in them, drop out. Two matches
  // titled A and B are named as "A, B".
  const { t } = useI18n('staff.staff-users.form')
  const methods = useOptionalSyncResource('signingMethods').filter(
    ({ private_adapter_settings: settings }) => settings?.tenant_user_id === userId,
  )
  // The notice only warns: the delete form beneath it is there with or without matches.
  if (!methods.length) return null
  const titles = methods.map(({ title }) => title).join(', ')
  return <InfoMessage iconColor="warning" message={t('signs-contracts', { titles })} />
}
