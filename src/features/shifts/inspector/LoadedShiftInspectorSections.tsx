/*
 * Shows the inspector of one loaded shift: its details, the buttons to act on it, and sections on
 * rates, declarations, invoices and history. Who is signed in decides which sections appear, for
 * invoices together with the methods of the shift. The buttons follow from role, permissions and
 * status; they open a dialog here, lead to another page or delete the shift. Dialogs and deletion
 * report success through onUpdated, so that the owner of the shift can react.
 */
import { useState } from 'react'
import { EditDeclarationDialog } from '@/blocks/declarations/dialogs/EditDeclarationDialog'
import { ShiftDeclarationsTable } from '@/blocks/declarations/table/ShiftDeclarationsTable'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuth } from '@/core/auth/context'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useRouteLookup } from '@/core/routes/useRoute'
import { useSyncModel } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import { OwnShiftRate } from '@/domain/rates/displays/OwnShiftRate'
import { ShiftRatesView } from '@/domain/rates/displays/ShiftRatesView'
import { useCurrentClientContact, useHasLocationRole, useShiftPermissions } from '@/domain/shifts/permissions'
import { isBookedShift, isEditableShift, isOpenShift } from '@/domain/shifts/rules'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { writeAddressSelection } from '@/ui/selection/addressSelection'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { WindowSection } from '@/ui/windows/WindowSection'
import { CancelShiftModal } from '../cancel/CancelShiftModal'
import { EditShiftDialog } from '../edit/EditShiftDialog'
import { ShiftClientInvoices } from './ShiftClientInvoices'
import { ShiftFinancesView } from './ShiftFinancesView'
import { ShiftHistoryTable } from './ShiftHistoryTable'
import { ShiftInspectorDetails } from './ShiftInspectorDetails'
import { ShiftWorkerInvoices } from './ShiftWorkerInvoices'

export interface ShiftInspectorSectionsProps {
  shift: InspectedShift
  /** Called after each change that is made from here. */
  onUpdated: () => unknown
}

export default function LoadedShiftInspectorSections({ shift, onUpdated }: ShiftInspectorSectionsProps) {
  const { t } = useI18n('modules.shift-inspector')
  const { isStaff, isClient, isWorker } = useAuth()
  // Without a contact or flags this is undefined, which counts as not hidden. When set, it takes
  // away the whole section of declarations.
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  // A method that isn't found matches no adapter below, so its section stays away.
  const invoiceMethod = useSyncModel('invoiceMethods', shift.invoice_method_id)
  const payoutMethod = useSyncModel('payoutMethods', shift.payout_method_id)
  const hasDeclarations = shift.declarations.length > 0
  // Asked for everyone, since a hook can't depend on the role, but it counts for clients only.
  // Workers need a declaration with an invoice on one of its components; whoever is neither worker
  // nor client passes.
  const isFinancialContact = useHasLocationRole('FinancialContact', shift.location_id)
  // workers rarely pay for a shift
  const mayHaveInvoices = isWorker
    ? shift.declarations.some(({ components }) => components.some(({ invoice }) => invoice))
    : !isClient || isFinancialContact
  return (
    <>
      <WindowSection>
        <ShiftInspectorDetails shift={shift} />
        <ShiftActions shift={shift} onUpdated={onUpdated} />
      </WindowSection>
      {isStaff && (
        <WindowSection icon={modelIcons.workerRate.icon} title={t('finances.title')}>
          <ShiftFinancesView shift={shift} />
        </WindowSection>
      )}
      {isStaff && shift.worker_id && (
        <WindowSection
          icon="calculator"
          title={t('effective-rates.title')}
          collapsible
          startCollapsed={hasDeclarations}
        >
          <ShiftRatesView shift={shift} />
        </WindowSection>
      )}
      {isWorker && !isDeclaredAsNotWorked(shift.declarations) && (
        <WindowSection icon={modelIcons.workerRate.icon} title={t('finances-worker.title')}>
          <OwnShiftRate shift={shift} />
        </WindowSection>
      )}
      {!isWorker && !hidesRates && (
        <WindowSection icon={modelIcons.declaration.icon} title={t('declarations.title')}>
          {hasDeclarations ? (
            <ShiftDeclarationsTable shift={shift} />
          ) : (
            <NoContent message={t('declarations.none')} />
          )}
        </WindowSection>
      )}
      {invoiceMethod?.adapter === 'Dovrania' && mayHaveInvoices && (
        <WindowSection icon={modelIcons.invoice.icon} title={t('invoices.title')}>
          <ShiftClientInvoices shift={shift} />
        </WindowSection>
      )}
      {isStaff && payoutMethod?.adapter === 'SelfBilling' && (
        <WindowSection icon={modelIcons.workerInvoice.icon} title={t('worker-invoices.title')}>
          <ShiftWorkerInvoices shift={shift} />
        </WindowSection>
      )}
      {isStaff && (
        <WindowSection icon="history" title={t('history.title')}>
          <ShiftHistoryTable shift={shift} />
        </WindowSection>
      )}
    </>
  )
}

/**
 * One piece of code renders whichever is opened, so each of these has to accept shift, onSuccess
 * and onClose.
 */
const forms = { edit: EditShiftDialog, cancel: CancelShiftModal, declare: EditDeclarationDialog }
type Deed = keyof typeof forms
/**
 * Declaring has no page among those of a request, so change and useRequestPages don't accept it.
 */
type RequestDeed = Exclude<Deed, 'declare'>

/**
 * Collects the buttons that apply and keeps which dialog is open. A condition that fails leaves a
 * false or undefined entry, which compact drops, so a button is absent rather than disabled.
 */
function ShiftActions({ shift, onUpdated }: ShiftInspectorSectionsProps) {
  const { t } = useI18n('modules.shift-inspector')
  const { isAdmin, isStaff } = useAuth()
  const { userCanEditShift, userCanCancelShift } = useShiftPermissions()
  // Each click stores a new object, so two openings of the same form are different values, also to
  // useOwnClose.
  const [opened, setOpened] = useState<{ deed: Deed }>()
  const findRequestPage = useRequestPages(shift)
  const deleteShift = useServerAction({
    action: 'force_delete_shift',
    toastMessage: t('delete-shift.success'),
    redirectTo: null,
    onSuccess: () => void onUpdated(),
  })

  /** Staff do it here, clients on the page of their request. */
  const change = (deed: RequestDeed): Pick<Action, 'onAction' | 'uri'> | undefined => {
    // Staff are handled before any page is looked up, so the limit on past dates in
    // useRequestPages doesn't apply to them.
    if (isStaff) return { onAction: () => setOpened({ deed }) }
    const uri = findRequestPage(deed)
    // of the request's shifts, this one is to be called off
    const selection = deed === 'cancel' ? writeAddressSelection('', 'selectie', [shift.id]) : ''
    // Without a page there is no action, and the client doesn't get the button.
    return uri ? { uri: uri + selection } : undefined
  }
  // hours that were declared can't be called off any more either
  const isChangeable = isEditableShift(shift)
  // Either falsy or the part of an action that makes it work: onAction for staff, uri for clients.
  // It is spread into the button below.
  const edit = isChangeable && userCanEditShift(shift) && change('edit')
  const cancel = isChangeable && userCanCancelShift(shift) && change('cancel')

  // The order here is the order on screen. Editing a declaration doesn't depend on isChangeable,
  // so it can be offered when editing the shift is not.
  const actions = compact<Action>([
    isStaff &&
      isOpenShift(shift) && {
        key: 'open-planning',
        label: t('open-planning'),
        icon: modelIcons.planning.icon,
        variant: 'tertiary',
        uri: getShiftPlanningUri(shift),
      },
    edit && { key: 'edit-shift', label: t('edit-shift'), icon: 'pencil', variant: 'primary', ...edit },
    cancel && {
      key: 'cancel-shift',
      label: t('cancel-shift'),
      icon: 'calendar-times',
      variant: 'danger',
      ...cancel,
    },
    isStaff &&
      shift.status === 'Declared' &&
      shift.declarations.length > 0 && {
        key: 'edit-declaration',
        label: t('edit-declaration'),
        icon: 'pencil',
        variant: 'primary',
        // Skips change, as the conditions above already ask for staff.
        onAction: () => setOpened({ deed: 'declare' }),
      },
    isAdmin && {
      key: 'delete',
      label: t('delete-shift.button'),
      icon: 'trash',
      variant: 'danger',
      confirmMessage: t(`delete-shift.${findDeletionQuestion(shift)}`),
      confirmDialogOptions: { buttons: ['Delete', 'CancelDelete'] },
      onAction: () => deleteShift({ id: shift.id }),
    },
  ])
  // Undefined until something is opened; clearing the state removes the dialog.
  const Form = opened && forms[opened.deed]
  const handleClose = useOwnClose(opened, () => setOpened(undefined))
  return (
    <>
      {actions.length > 0 && (
        <Flex wrap gap={2} margin={[3, 0, 0]}>
          {actions.map((action) => (
            <ActionButton key={action.key} action={action} plain />
          ))}
        </Flex>
      )}
      {Form && <Form shift={shift} onSuccess={() => void onUpdated()} onClose={handleClose} />}
    </>
  )
}

/** It also says what goes with the shift. */
function findDeletionQuestion(shift: InspectedShift): string {
  // Checked first, so a shift with declarations gets delete-shift.confirm-declared even if it also
  // counts as booked. A new answer here needs a text under that same prefix.
  if (shift.declarations.length) return 'confirm-declared'
  return isBookedShift(shift) ? 'confirm-booked' : 'confirm'
}

/** Where a client changes or cancels the request that a shift belongs to, as far as the app has these pages. */
function useRequestPages({ date, location_id, role_id, job_id, flow_preset }: InspectedShift) {
  const lookUpRoute = useRouteLookup()
  // A plain function, so change can call it under a condition. Only dates before today are
  // refused: on 2026-03-02 a shift of that day still has its page.
  return (deed: RequestDeed): string | undefined => {
    // a request has no days that are over
    if (date < toApiDate(new Date())) return undefined
    const clientCanBook = flow_preset === 'ClientCanBook' ? '1' : '0'
    const path = clientRoutes.requests[deed](location_id, role_id, job_id, clientCanBook)
    // The path is built first and given only if a route answers to it; otherwise the result is
    // falsy, which change takes for no page.
    return lookUpRoute(path).route && path
  }
}
