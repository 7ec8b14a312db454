/*
 * Changes a placement that staff made by hand. EditPlacementForm turns away placements of another
 * mode, and ManualPlacementForm builds the form from the record: the fields that can be changed
 * become the initial data, while worker, client and role are only shown. The sections for the
 * period, the communication and the settings are bound by name to that one set of form data.
 * Submitting sends it to edit_manual_placement, and the caller's options say what happens next.
 */
import { pick } from 'es-toolkit'
import { useMemo } from 'react'
import { completeSettings } from '@/blocks/placements/newPlacement'
import { PlacementSettingsSection } from '@/blocks/placements/PlacementSettingsSection'
import { useFollowingClientRate } from '@/blocks/placements/useFollowingClientRate'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource, useSyncModels } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import type { EditedPlacement } from '@/domain/actions/placements'
import { limitTo } from '@/domain/records/limitTo'
import type { Placement } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { PlacementCommunicationSection } from './PlacementCommunicationSection'
import { PlacementPeriodFields } from './PlacementPeriodFields'
import { editedPlacementSchema } from './placementSchema'

/**
 * The caller decides on what follows, such as a redirect or a refetch. The action and the toast
 * are left out of the type because the form sets them itself.
 */
interface EditPlacementFormProps
  extends Omit<ServerActionOptions<'edit_manual_placement'>, 'action' | 'toastMessage'> {
  placement: Placement
}

const namespace = 'modules.placements.edit'

/** Only placements that staff made can be changed: the others follow the bookings. */
export function EditPlacementForm(props: EditPlacementFormProps) {
  const { t } = useI18n(namespace)
  // The check stands in a component of its own because hooks can't be called conditionally: this
  // way those of the form run only for a manual placement.
  return props.placement.mode === 'Manual' ? (
    <ManualPlacementForm {...props} />
  ) : (
    <ErrorMessage error={t('error.not-manual')} />
  )
}

function ManualPlacementForm({ placement, ...followUp }: EditPlacementFormProps) {
  const { t, tt, attr, word } = useI18n(namespace)
  // Taken from the record and not from the store, so the caller has to pass a placement that
  // carries them. Client and role may be missing, and then their value stays empty.
  const { worker, client, role } = placement
  const editPlacement = useServerAction({
    action: 'edit_manual_placement',
    // A placement of a whole client has null here and keeps it, and a list that staff emptied
    // becomes null as well.
    prepareData: (data: EditedPlacement) => ({ ...data, location_ids: limitTo(data.location_ids) }),
    toastMessage: t('success'),
    ...followUp,
  })
  // The same object is kept as long as the placement is the same, so an ordinary render doesn't
  // hand the form new initial data. When a colleague's change brings another placement object, the
  // data is made anew: a last day of 2026-06-30 that arrives while the form is open is sent along
  // on submit. A key that the placement lacks is left out by pick.
  const initialData = useMemo(
    (): EditedPlacement => ({
      placement_id: placement.id,
      ...pick(placement, [
        ...(['location_ids', 'valid_from', 'valid_through', 'description'] as const),
        ...(['notes_for_worker', 'notes_for_client'] as const),
        ...(['client_contact_user_id', 'client_contact_user_ids'] as const),
      ]),
      settings: completeSettings(placement.settings),
    }),
    [placement],
  )
  // Decides which introduction is shown. For placement 9 a booked shift of that placement counts,
  // but not a declared one, nor a booked one of placement 8.
  const hasBookedShifts = useOptionalSyncResource('shifts').some(
    ({ placement_id, status }) => placement_id === placement.id && status === 'Booked',
  )
  // Gets the record itself, as there are no fields here for the worker, the client, the role and
  // the type.
  const clientRateFollows = useFollowingClientRate(placement)
  const form = useForm({ initialData, validation: editedPlacementSchema, onSubmit: editPlacement })
  return (
    <FormPanel form={form} actions={{ submit: { label: t('submit') } }}>
      <InfoMessage message={t(hasBookedShifts ? 'intro-booked' : 'intro')} />
      <FormSection>
        <FieldRow>
          <FieldLayout label={attr('worker_id')}>
            <ReadOnlyValue label={getWorkerName(worker)} />
          </FieldLayout>
          <FieldLayout label={attr('client_id')}>
            <ReadOnlyValue label={client?.name} />
          </FieldLayout>
          <FieldLayout label={attr('role_id')}>
            <ReadOnlyValue label={role && tt(role.title)} />
          </FieldLayout>
        </FieldRow>
        <FormField name="location_ids" optional>
          <LocationSelect clientId={placement.client_id} multiple />
        </FormField>
      </FormSection>
      <FormSection title={word('placement-details')} icon={modelIcons.placement.icon}>
        <PlacementPeriodFields />
        <CommunicationSection client={client} />
      </FormSection>
      <PlacementSettingsSection
        name="settings"
        clientRateFollows={clientRateFollows}
        roleId={placement.role_id}
        typeId={placement.placement_type_id}
      />
    </FormPanel>
  )
}

/**
 * Reads the locations from the form, so the contacts go by what is chosen now and not by what was
 * saved. Null stands for the whole client and becomes an empty list, which means the same to the
 * section.
 */
function CommunicationSection({ client }: Pick<Placement, 'client'>) {
  const locations = useSyncModels('locations', useFormData<RecordId[] | null>('location_ids') ?? [])
  return client && <PlacementCommunicationSection client={client} locations={locations} />
}
