/*
 * Gives roles a page to add one and a page to edit one, both around RoleForm.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { Role } from '@/domain/records/settings'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { OpenShiftsNotice } from './OpenShiftsNotice'
import { RoleForm } from './RoleForm'

export const RoleCreatePage = () => (
  <Page type="Form" icon={modelIcons.role.icon}>
    <RoleForm />
  </Page>
)

/**
 * The notice goes above the question about deleting, and is the same one that the form shows on
 * archiving.
 */
export const RoleEditPage = ({ role }: { role: Role }) => (
  <SettingsEditPage
    resource="roles"
    model={role}
    i18nPrefix="settings.roles.edit"
    renderUsage={(question) => (
      <>
        <OpenShiftsNotice roleId={role.id} margin={[0, 0, 3]} />
        {question}
      </>
    )}
  >
    <RoleForm role={role} />
  </SettingsEditPage>
)
