/*
 * Makes the form in which a role is added or changed. The model form gets both the record and a
 * set of defaults; for a new role the record is undefined. Salary settings have a section of their
 * own, which needs an object to write in, and both starting points see to that. An existing role
 * also gets a warning about its open shifts as soon as the form is set to archive it.
 */
import { useMemo } from 'react'
import { IconSelect } from '@/blocks/settings/IconSelect'
import { modelRegistry } from '@/blocks/settings/modelRegistry'
import { useModelForm } from '@/blocks/settings/useModelForm'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Role } from '@/domain/records/settings'
import { FilterQueryInput } from '@/shell/filterBuilder/FilterQueryInput'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { OpenShiftsNotice } from './OpenShiftsNotice'
import { RoleSalarySettingsSection } from './RoleSalarySettingsSection'
import { roleSchema } from './roleSchema'

/**
 * The title is an object because it holds translations, and it starts without one. The salary
 * settings are an object as well, so that the fields of their section have a place to go.
 */
const newRole: Partial<Role> = {
  title: {},
  is_archived: false,
  worker_filter: { q: [] },
  salary_settings: {},
}

/** Without a role it makes a new one. */
export function RoleForm({ role }: { role?: Role }) {
  const { t } = useI18n('settings.roles.form')
  // Spreading turns an empty list into an object without keys and leaves real settings as they
  // are. It makes a new object each time, so the memo is there to keep the record the same between
  // renders. A missing role stays undefined.
  const form = useModelForm<Role>({
    model: modelRegistry.Role,
    // without settings the platform sends an empty list
    record: useMemo(() => role && { ...role, salary_settings: { ...role.salary_settings } }, [role]),
    defaultValues: newRole,
    validation: roleSchema,
    resourceOptions: { redirectTo: staffRoutes.settings('roles').index },
  })
  // The archiving notice depends on two values: the saved is_archived has to be false, and the one
  // in the form true. A role that was archived before therefore gets no warning when it is opened.
  return (
    <Form form={form}>
      <FormSection>
        {!role && <InfoMessage unimportant message={t('new-role')} />}
        <TranslatableField name="title">
          <TextInput />
        </TranslatableField>
        <FormField name="internal_title" optional>
          <TextInput />
        </FormField>
        <FormField name="icon" optional>
          <IconSelect nullable />
        </FormField>
        <FormField name="is_archived">
          <YesNoSelect
            yes={{ label: t('is-archived.yes'), icon: 'box-archive', color: 'attention' }}
            no={{ label: t('is-archived.no'), icon: 'check-circle', color: 'success' }}
          />
        </FormField>
        {role && !role.is_archived && <ArchivingNotice roleId={role.id} />}
      </FormSection>
      <FormSection title={t('filter.title')} icon="filter">
        <Markdown source={t('filter.intro')} />
        <FormField name="worker_filter" hideLabel>
          <FilterQueryInput type="Worker" />
        </FormField>
      </FormSection>
      <RoleSalarySettingsSection />
      <FormActions />
    </Form>
  )
}

/** Nobody has an archived role. */
function ArchivingNotice({ roleId }: { roleId: Role['id'] }) {
  // Read here and not in RoleForm, which is itself outside the Form that it renders.
  const isArchived = useFormData<boolean | null>('is_archived')
  return isArchived && <OpenShiftsNotice roleId={roleId} />
}
