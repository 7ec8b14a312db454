/*
 * Asks for confirmation before a record is deleted, and counts its shifts first. No shifts opens
 * the form to any user; with shifts it opens just to administrators, for whom the declared and
 * booked ones are then counted to warn about. The question and the submit button stay away until
 * the counts that matter are in, and a count that fails shows its error with a retry. Submitting
 * sends `id` and `force_delete` to the given action, with `onDeleted` as its success handler.
 */
import { useState } from 'react'
import type { ServerActionName, ServerActionRequest } from '@/core/actions/serverActions'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuth } from '@/core/auth/context'
import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import type { DeleteRequest } from '@/domain/actions/locations'
import type { RecordId } from '@/domain/records/values'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Paragraph } from '@/ui/primitives/text/Text'

/** The actions that take a `DeleteRequest`. */
type DeleteAction = {
  /**
   * Maps a name to itself if its request fits `DeleteRequest` and to `never` if not. Looking up
   * all names at once then leaves a union of those that fit.
   */
  [Name in ServerActionName]: ServerActionRequest<Name> extends DeleteRequest ? Name : never
}[ServerActionName]

interface DeletePartyFormProps {
  id: RecordId
  action: DeleteAction
  /** The field of shifts that names the record. */
  shiftField: 'worker_id' | 'client_id' | 'location_id' | 'placement_id'
  /** Where the texts stand. */
  namespace: string
  /** The submit button's text. */
  submitLabel: string
  /** A path that it returns is gone to. */
  onDeleted?: () => unknown
}

/** How many shifts there are; the answer also holds what went wrong. */
function useShiftCount(filter: Record<string, unknown>, enabled = true) {
  // One record a page will do, because the total comes with the page info.
  const { pageInfo, error, refetch } = useUpToDateApiQuery(
    '/resources/shifts',
    { filter: filterFromObject(filter), sort: '-date', pageSize: 1 },
    ['shifts'],
    { isSilent: true, enabled },
  )
  // The count is undefined while there is no page info, which callers must keep apart from 0.
  return { count: pageInfo?.totalRecords, error, refetch }
}

/** Deletes what shifts may belong to. With shifts only administrators can, so these are counted first. */
export function DeletePartyForm({
  id,
  action,
  shiftField,
  namespace,
  submitLabel,
  onDeleted,
}: DeletePartyFormProps) {
  const { t, word } = useI18n(namespace)
  const { isAdmin } = useAuth()
  const tellOfShifts = useBundleTranslator('components.shifts.delete')
  const all = useShiftCount({ [shiftField]: id })
  const shifts = all.count
  // False while the first count is still loading, and also when it is 0, so the two counts below
  // are not asked for needlessly.
  const mayDeleteShifts = Boolean(shifts) && isAdmin
  // Hooks can't be called conditionally, so both counts are always set up and `enabled` holds back
  // their requests.
  const declared = useShiftCount({ [shiftField]: id, status: 'Declared' }, mayDeleteShifts)
  const booked = useShiftCount({ [shiftField]: id, status: 'Booked' }, mayDeleteShifts)
  // who stays counts on them: the client on somebody, or the workers on their work and its pay
  const isClientLeft = shiftField === 'worker_id' || shiftField === 'placement_id'
  // The message and the retry come from the same count, the first that failed. If none did, `all`
  // stands in, without an error.
  const { error, refetch } = [all, declared, booked].find((read) => read.error) ?? all
  const deleteRecord = useServerAction({
    action,
    redirectTo: null,
    toastMessage: t('deleted'),
    onSuccess: onDeleted,
  })
  // State keeps this the same object between renders. It is made once, so a form for another
  // record has to be mounted anew to take on its `id`.
  const [initialData] = useState((): DeleteRequest => ({ id, force_delete: false }))
  const form = useForm({ initialData, onSubmit: deleteRecord })
  const isCounted = declared.count !== undefined && booked.count !== undefined
  // With 3 shifts an administrator gets true once both further counts are in, even if they are 0,
  // and others get false. While `shifts` is undefined nobody can delete.
  const canDelete = shifts === 0 || (mayDeleteShifts && isCounted)
  return (
    <Form form={form}>
      <FormSection>
        {error && <ErrorMessage error={error} onRetry={refetch} />}
        {shifts === undefined && !error && <Paragraph>{t('loading-shifts')}</Paragraph>}
        {Boolean(shifts) && (
          <Paragraph>{t(isAdmin ? 'existing-shifts-admin' : 'existing-shifts', { shifts })}</Paragraph>
        )}
        {mayDeleteShifts && Boolean(declared.count) && (
          <Callout
            variant="warning"
            icon="exclamation-triangle"
            message={tellOfShifts('declared-hours', { count: declared.count })}
          />
        )}
        {mayDeleteShifts && Boolean(booked.count) && (
          <Callout
            variant="warning"
            icon="exclamation-triangle"
            message={tellOfShifts(isClientLeft ? 'still-booked' : 'booked-workers', { count: booked.count })}
          />
        )}
        {canDelete && <Paragraph>{t('are-you-sure')}</Paragraph>}
        {canDelete && isAdmin && (
          <FormField name="force_delete" label={word('force-delete')} hideLabel>
            <Toggle label={word('force-delete')} />
          </FormField>
        )}
      </FormSection>
      {canDelete && <FormActions submit={{ variant: 'danger', icon: 'trash', label: submitLabel }} />}
    </Form>
  )
}
