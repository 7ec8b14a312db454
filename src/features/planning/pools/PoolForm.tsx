/*
 * Renders the inputs for a pool's type, title, limits and workers, and leaves holding the values
 * to the form around them. The chosen type drives the rest: its entry in `PoolType.enum` decides
 * whether the title is marked optional and whether the section with clients, locations and roles
 * is shown. The worker select reads the roles from the same form state, so choosing roles there
 * narrows the workers on offer.
 */
import { intersection } from 'es-toolkit/array'
import { useCallback } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { PoolType } from '@/domain/enums/people'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { ClientLocationsField } from '@/domain/select/ClientLocationsField'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Markdown } from '@/ui/primitives/text/Markdown'

/** The fields of a pool, for the form around them. */
export function PoolForm() {
  const { t, word } = useI18n('modules.pools.form')
  const [poolType] = useFieldValue<PoolType>('pool_type')
  // Needs a `pool_type` that is a key of the enum from the first render on, or the destructuring
  // throws.
  const { requiresTitle, canHaveFilter } = PoolType.enum[poolType]
  return (
    <>
      <FormSection>
        <FormField name="pool_type">
          <EnumRadioCardSelect enumeration={PoolType} only={['Planning', 'Workers']} />
        </FormField>
        <FormField name="title" info={t('title-info')} optional={!requiresTitle}>
          <TextInput />
        </FormField>
      </FormSection>
      {canHaveFilter && (
        <FormSection title={word('validity')} icon="filter">
          <Markdown source={t(`validity-help.${poolType}`)} />
          <FormField name="client_ids" optional>
            <ResourceSelect resource="clients" multiple />
          </FormField>
          <ClientLocationsField name="location_ids" clientsName="client_ids" />
          <FormField name="role_ids" optional>
            <ResourceSelect resource="roles" multiple />
          </FormField>
        </FormSection>
      )}
      <FormSection title={word('workers')} icon={modelIcons.worker.icon}>
        <FormField name="worker_ids">
          <WorkersSelect isLimitedToRoles={canHaveFilter} />
        </FormField>
      </FormSection>
    </>
  )
}

/** Offers the workers who have one of the pool's roles. */
function WorkersSelect({ isLimitedToRoles }: { isLimitedToRoles?: boolean }) {
  const [chosenRoleIds] = useFieldValue<RecordId[] | null | undefined>('role_ids')
  // The roles stay in the form when a type without limits is picked, so the flag has to switch
  // them off here. With role_ids [1] a Planning pool offers the workers with role 1, a Workers
  // pool offers them all. An empty list becomes undefined too, as no worker would pass an
  // intersection with it.
  const roleIds = isLimitedToRoles && chosenRoleIds?.length ? chosenRoleIds : undefined
  const hasRole = useCallback(
    ({ role_ids }: Worker) => !roleIds || intersection(role_ids, roleIds).length > 0,
    [roleIds],
  )
  return <ResourceSelect name="worker_ids" resource="workers" multiple filter={hasRole} />
}
