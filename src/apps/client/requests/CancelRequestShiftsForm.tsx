/*
 * Sends the chosen open shifts of one request, with a reason and comments, to the server to be
 * called off. The choice is made in the list at the bottom, whose selection SelectionFieldSync
 * ties to the form field shift_ids; from that field the submit button takes its count and the
 * validation its minimum. After success the same shifts are taken out of the choice of workers
 * that is kept for the request, and the user goes to the index of requests.
 */
import { useSetAtom } from 'jotai'
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { MarkedShiftTimes } from '@/blocks/shifts/cells/OnCallIcon'
import { useServerAction } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { clientRoutes } from '@/core/routes/clientRoutes'
import type { CancelOpenShiftsRequest } from '@/domain/actions/shifts'
import { useColumns } from '@/domain/cells/useColumns'
import { cancellationReasonKeys } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { CancellationReasonSelect } from '@/domain/select/CancellationReasonSelect'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { SelectionFieldSync } from '@/shell/dataviews/selection/SelectionFieldSync'
import { useLeavingModels } from '@/shell/dataviews/selection/useLeavingModels'
import { useSelectedModels } from '@/shell/dataviews/selection/useSelectedModels'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { FormFooter } from '@/ui/forms/FormFooter'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { readAddressSelection } from '@/ui/selection/addressSelection'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { BookedNotice } from './BookedNotice'
import type { ClientRequest } from './model/clientRequest'
import { countPlaces, useChoiceAtom, withoutShifts } from './model/workerChoice'

interface CancelRequestShiftsFormProps {
  request: ClientRequest
}

const namespace = 'modules.shifts.cancel-as-client'

/**
 * Nothing is sent without a shift, a reason and a comment with text in it. The trim comes before
 * the minimum, so a comment of three spaces becomes empty and is refused.
 */
const validation = z.object({
  shift_ids: z.array(z.number()).min(1),
  reason: z.enum(cancellationReasonKeys),
  comments: z.string().trim().min(1),
})

/**
 * The reason is left out on purpose of the types: as undefined it fails the enum, so the user has
 * to pick one. The shift_ids must be there from the start, since CancelButton reads their length
 * at its first render.
 */
const initialData: Partial<CancelOpenShiftsRequest> = { shift_ids: [], comments: '' }

/** Calls off those shifts of a request that are chosen in it. */
export function CancelRequestShiftsForm({ request }: CancelRequestShiftsFormProps) {
  const { t } = useI18n(namespace)
  // The choice is found by the path of the request's own page, so another path here would leave
  // the called-off shifts in it. Only the setter is taken, which keeps this form from rendering
  // again when the choice changes.
  const setChoice = useSetAtom(useChoiceAtom(request.clientUri.show))
  const cancelShifts = useServerAction({
    action: 'cancel_open_shifts_as_client',
    // The count is that of the shifts sent in, not of anything in the response.
    toastMessage: ({ shift_ids }) => t('cancelled', { count: shift_ids.length }),
    redirectTo: clientRoutes.requests.index,
    // whom the contact had chosen for them is no news
    onSuccess: (_response, { shift_ids }) => setChoice((choice) => withoutShifts(choice, shift_ids)),
  })
  const form = useForm<CancelOpenShiftsRequest>({ initialData, validation, onSubmit: cancelShifts })
  return (
    <FormPanel
      form={form}
      actions={
        <FormFooter padding={2}>
          <CancelButton />
        </FormFooter>
      }
    >
      <BookedNotice request={request} deed="cancel" />
      <FormSection>
        <Heading element="h3" icon={modelIcons.cancellation.icon} color="primary">
          {request.title}
        </Heading>
        <Markdown source={t('intro')} />
        <FormField name="reason" labelName="cancellation_reason">
          <CancellationReasonSelect userType="Client" />
        </FormField>
        <FormField name="comments">
          <TextArea />
        </FormField>
      </FormSection>
      <FormSection sub transparent padding={0}>
        <ShiftsToCancel shifts={request.shifts} />
      </FormSection>
    </FormPanel>
  )
}

function CancelButton() {
  const { t } = useI18n(namespace)
  // The button stands in the footer, outside the SelectionProvider of ShiftsToCancel, so it learns
  // what is chosen through the form. An empty list gives 0, which disables it.
  const { length: count } = useFormData<RecordId[]>('shift_ids')
  return (
    <SubmitButton
      variant="danger"
      icon={modelIcons.cancellation.icon}
      label={t('submit')}
      count={count}
      disabled={!count}
    />
  )
}

function ShiftsToCancel({ shifts }: { shifts: readonly Shift[] }) {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  // The number_of_workers column is also named in hideAttributes below, by its accessor; rename
  // both together or the column stays in view when each shift has one place.
  const attributes = useColumns<DataViewAttribute<Shift>>(
    () => [
      {
        accessor: 'date',
        listRole: 'title',
        render: ({ row }) => formatDate(row.date, dateFormats.friendlyWithShortWeekDay),
        table: { fixedWidth: 200 },
      },
      {
        key: 'times',
        header: attr('times'),
        accessor: 'starts_at',
        listRole: 'meta',
        list: { icon: 'clock' },
        render: MarkedShiftTimes,
      },
      {
        accessor: 'number_of_workers',
        listRole: 'meta',
        list: { icon: 'users' },
      },
    ],
    [attr, formatDate],
  )
  // These ids bound the selection to the shifts of this request. The memo gives the provider the
  // same array until the shifts themselves change.
  const ids = useMemo(() => shifts.map(({ id }) => id), [shifts])
  // whoever comes from a shift wants to call off that one
  const asked = readAddressSelection(useHistory().location.hash, 'selectie')
  // Ids from the address count only if they belong to the request: with shifts 4 and 5 and an
  // address that asks for 5 and 9, only 5 starts out chosen. Without a selection in the address
  // nothing does.
  return (
    <SelectionProvider allowedKeys={ids} initialSelection={ids.filter((id) => asked?.includes(id))}>
      <SelectionFieldSync name="shift_ids" />
      <DataProvider records={shifts} disableFilters>
        <LeavingShifts />
        <DataView
          inline
          attributes={attributes}
          // a shift for several goes as a whole
          hideAttributes={shifts.every((shift) => countPlaces(shift) === 1) ? ['number_of_workers'] : []}
        />
      </DataProvider>
    </SelectionProvider>
  )
}

/** Who is booked in the meantime can't be called off here any more. */
function LeavingShifts() {
  // These hooks work on the selection and the records of the providers around them, which
  // ShiftsToCancel renders itself and so can't read. That is why this is a component of its own,
  // though it draws nothing.
  useLeavingModels(useSelectedModels())
  return null
}
