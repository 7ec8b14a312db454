/*
 * Collects workers and an optional location and sends them to the server as additions to a pool of
 * the given type. The owner may be a client or a location, and both come down to a client id. What
 * is submitted goes through the server action, whose success is passed on to the caller.
 */
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import type { AddedPoolWorkers, ClientPoolType } from '@/domain/actions/pools'
import { PoolType } from '@/domain/enums/people'
import { isLocation, type PoolOwner } from '@/domain/pools/usePoolMembers'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'

interface AddWorkersToPoolFormProps {
  /** Whose favourites or blacklist it is. */
  model: PoolOwner
  poolType: ClientPoolType
  onComplete?: () => void
}

/**
 * Covers the two fields that the user can change. At least one worker is needed, while the
 * location may stay empty, which stands for all locations.
 */
const schema = z.object({
  worker_ids: z.array(z.number()).min(1),
  location_id: z.number().nullish(),
})

/** Puts workers among the favourites or on the blacklist of a client, everywhere or at one location. */
export function AddWorkersToPoolForm({ model, poolType, onComplete }: AddWorkersToPoolFormProps) {
  const { t, word } = useI18n('modules.pools')
  // The client record of a location may be absent, hence the optional name in the form. The id is
  // read from client_id, which doesn't depend on that record.
  const client = isLocation(model) ? model.client : model
  const clientId = isLocation(model) ? model.client_id : model.id
  const addWorkers = useServerAction({
    action: 'add_workers_to_pool',
    redirectTo: null,
    // With no redirect given, this is how the caller learns that it can close the window around
    // the form.
    onSuccess: () => onComplete?.(),
  })
  // From location 12 of client 5 the form starts with client 5 and location 12, and from client 5
  // itself with no location. Clearing the preselected location makes the addition count for the
  // whole client.
  const form = useForm<AddedPoolWorkers>({
    initialData: {
      client_id: clientId,
      location_id: isLocation(model) ? model.id : null,
      pool_type: poolType,
      worker_ids: [],
    },
    validation: schema,
    onSubmit: addWorkers,
  })
  const { icon, color } = PoolType.enum[poolType]
  return (
    <Form form={form}>
      <FormSection transparent>
        <FormField name="client_id">
          <ReadOnlyValue label={client?.name} />
        </FormField>
        <FormField name="worker_ids">
          <ResourceSelect resource="workers" multiple />
        </FormField>
        <FormField name="location_id" optional>
          {/* the page of a location doesn't show what is kept for another one */}
          <LocationSelect
            clientId={clientId}
            locationIds={isLocation(model) ? [model.id] : undefined}
            nullable
            placeholder={word('all-locations')}
          />
        </FormField>
      </FormSection>
      <FormActions submit={{ icon, variant: color, label: t(`add-workers.${poolType}`) }} />
    </Form>
  )
}
