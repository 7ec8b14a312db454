/*
 * Builds the form with which staff place a worker at a client by hand. Its start values are made
 * once, from the people and place that are given and the types that staff may choose. After that
 * the form's data is what the sections share: they read the fields they need with useFormData and
 * are bound to them by name. useSettledPlacement gets the form and the current types and returns
 * those that fit, on which it depends how much of the form shows. Submitting sends the data to
 * create_manual_placement and then leads to the new placement.
 */
import { useState } from 'react'
import { startPlacement } from '@/blocks/placements/newPlacement'
import { PlacementSettingsSection } from '@/blocks/placements/PlacementSettingsSection'
import { PlacementTypesButton } from '@/blocks/placements/PlacementTypesButton'
import { useFollowingClientRate } from '@/blocks/placements/useFollowingClientRate'
import { useServerAction } from '@/core/actions/useServerAction'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource, useSyncModel, useSyncModels } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import type { CreatedPlacement } from '@/domain/actions/placements'
import { limitTo } from '@/domain/records/limitTo'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { PlacementType } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useClientWithLocation } from '@/domain/select/useClientWithLocation'
import { isValidOnDay } from '@/domain/validity'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useManualPlacementTypes } from '@/shell/topbar/useManualPlacementTypes'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { PlacementCommunicationSection } from './PlacementCommunicationSection'
import { PlacementPeriodFields } from './PlacementPeriodFields'
import { createdPlacementSchema } from './placementSchema'
import { useSettledPlacement } from './useSettledPlacement'

/**
 * These only fill in start values: when a prop changes later, the form keeps what it has.
 */
interface CreatePlacementFormProps {
  worker?: Worker | null
  client?: Client | null
  location?: Location | null
}

/** Places a worker at a client for some time, where no shifts are planned. */
export function CreatePlacementForm({ worker, client, location }: CreatePlacementFormProps) {
  const { word } = useI18n()
  const { manualPlacementTypes } = useManualPlacementTypes()
  const createPlacement = useServerAction({
    action: 'create_manual_placement',
    // No chosen location means the whole client, which is sent as null, since an empty list would
    // limit the placement to nowhere. A list such as [31] is sent as it is.
    prepareData: (data: CreatedPlacement) => ({ ...data, location_ids: limitTo(data.location_ids) }),
    deserialize: true,
    // The answer may come without a record, and then there is no path to go to.
    redirectTo: ({ records: [placement] }) =>
      placement && staffRoutes.administration.placements.show(placement.id).$,
  })
  // The function runs at the first render only, so a later render on another day or with other
  // types doesn't make new start values under what was typed. Later types reach the form through
  // useSettledPlacement.
  const [initialData] = useState(() =>
    startPlacement({
      ...{ worker, client, location },
      ...{ placementTypes: manualPlacementTypes, today: toApiDate(new Date()) },
    }),
  )
  const form = useForm({ initialData, validation: createdPlacementSchema, onSubmit: createPlacement })
  // Undefined and empty differ here: undefined shows neither the message nor the details, an empty
  // list shows the message, and a list with types shows the rest of the form.
  const fittingTypes = useSettledPlacement(form, manualPlacementTypes)
  return (
    <FormPanel form={form} actions={{ submit: { label: word('create-placement'), icon: 'square-user' } }}>
      {/* as wide as it is once the week's table shows */}
      <div data-wide>
        <FormSection>
          <FieldRow>
            <FormField name="worker_id">
              <ResourceSelect resource="workers" />
            </FormField>
            <FormField name="client_id">
              <ClientSelect />
            </FormField>
          </FieldRow>
          <PlaceFields />
        </FormSection>
      </div>
      {fittingTypes?.length === 0 && <NoFittingTypes />}
      {fittingTypes && fittingTypes.length > 0 && (
        <>
          <DetailsSection placementTypes={fittingTypes} />
          <BookedShiftsNotice />
          <SettingsSection />
        </>
      )}
    </FormPanel>
  )
}

/** The types that fit may be for bookings only, or have conditions. */
function NoFittingTypes() {
  const { t } = useI18n('modules.placements.create')
  return (
    <ErrorMessage error={t('no-placement-types-found')}>
      <PlacementTypesButton />
    </ErrorMessage>
  )
}

/** They stay in the placement that they were booked in, with its rates. */
function BookedShiftsNotice() {
  const t = useBundleTranslator('modules.placements.create')
  // What remains in the period includes valid_from and valid_through, by which a shift's day is
  // judged below. The data is partial because fields may still be empty.
  const { worker_id, client_id, role_id, location_ids, ...period } = useFormData<Partial<CreatedPlacement>>()
  // A shift has to match on all counts. For a placement at location 31 from 1 March 2026, a booked
  // shift there on 5 March counts, but not one on 27 February, one at location 32 or one that is
  // already declared. Without chosen locations, those at any location of the client count.
  const { length: count } = useOptionalSyncResource('shifts').filter(
    (shift) =>
      shift.status === 'Booked' &&
      shift.worker_id === worker_id &&
      shift.client_id === client_id &&
      shift.role_id === role_id &&
      (!location_ids?.length || location_ids.includes(shift.location_id)) &&
      isValidOnDay(period, shift.date),
  )
  // The comparison matters: a bare count of 0 would be rendered as the text 0, while false renders
  // nothing.
  return count > 0 && <InfoMessage iconColor="attention" message={t('booked-shifts', { count })} />
}

/**
 * Hands on the fields as they are filled in now, so whether the client rate follows is judged by
 * the current choice and not by the start values. The hooks inside the object run in the same
 * order at each render.
 */
function SettingsSection() {
  const roleId = useFormData<RecordId | undefined>('role_id')
  const typeId = useFormData<RecordId | undefined>('placement_type_id')
  const clientRateFollows = useFollowingClientRate({
    placement_type_id: typeId,
    worker_id: useFormData<RecordId | undefined>('worker_id'),
    client_id: useFormData<RecordId | undefined>('client_id'),
    role_id: roleId,
    location_ids: useFormData<RecordId[] | undefined>('location_ids'),
  })
  return <PlacementSettingsSection name="settings" {...{ clientRateFollows, roleId, typeId }} />
}

/**
 * Two fields hold things that belong to a client: the locations and the contacts. Each gets its
 * own useClientWithLocation on the same client_id, so the value can be read from either one and is
 * taken from the first.
 */
function ClientSelect() {
  const [clientId, changeClient] = useClientWithLocation('client_id', 'location_ids', undefined)
  const [, changeContacts] = useClientWithLocation('client_id', 'client_contact_user_ids', undefined)

  // Both have to be called, since each takes care of one of the two dependent fields. For
  // locations this means that the chosen one goes when another client is picked, and is back when
  // the first client is picked again.
  function handleChange(next: RecordId) {
    changeClient(next)
    changeContacts(next)
  }

  // The value and the handler are passed explicitly so that a choice goes through handleChange and
  // doesn't change client_id alone.
  return <ResourceSelect name="client_id" resource="clients" value={clientId} onChange={handleChange} />
}

/**
 * The role can be asked for only when the worker is known, as the choice is limited to the
 * worker's own roles. A worker without roles gets an empty choice, and the info at the field says
 * why.
 */
function PlaceFields() {
  const { t } = useI18n('modules.placements.create')
  const clientId = useFormData<RecordId | undefined>('client_id')
  const worker = useSyncModel('workers', useFormData<RecordId | undefined>('worker_id'))
  // This has to come after the hooks above, which must run at each render, with or without a
  // client.
  if (!clientId) return null
  return (
    <FieldRow>
      <FormField name="location_ids" optional>
        <LocationSelect clientId={clientId} multiple />
      </FormField>
      {worker && (
        <FormField
          name="role_id"
          info={worker.role_ids.length ? undefined : t('no-roles', { name: getWorkerName(worker) })}
        >
          <ResourceSelect resource="roles" ids={worker.role_ids} />
        </FormField>
      )}
    </FieldRow>
  )
}

/**
 * Rendered only when at least one type fits, and just those types can be chosen. The communication
 * part waits until the store has the client.
 */
function DetailsSection({ placementTypes }: { placementTypes: readonly PlacementType[] }) {
  const { word } = useI18n()
  const client = useSyncModel('clients', useFormData<RecordId>('client_id'))
  const locations = useSyncModels('locations', useFormData<RecordId[]>('location_ids'))
  return (
    <FormSection title={word('placement-details')} icon={modelIcons.placement.icon}>
      <FormField name="placement_type_id">
        <ResourceSelect resource="placementTypes" ids={placementTypes.map(({ id }) => id)} />
      </FormField>
      <PlacementPeriodFields />
      {client && <PlacementCommunicationSection client={client} locations={locations} />}
    </FormSection>
  )
}
