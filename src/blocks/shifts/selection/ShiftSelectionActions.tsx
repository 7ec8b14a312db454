/*
 * Offers actions on the selected shifts of a table: some lead to a page through their uri, others
 * open a modal or the shift inspector through onAction. An action's filter tells which shifts it
 * suits. The actions on jobs return the promise of useAwaitedModal, which settles once the modal
 * closes and tells whether shifts were changed.
 */
import { type ComponentType, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Shift } from '@/domain/records/shifts'
import { isEditableShift } from '@/domain/shifts/rules'
import { useCurrentShifts } from '@/domain/shifts/useCurrentShifts'
import { SelectionActions } from '@/shell/dataviews/selection/SelectionActions'
import type { SelectionAction } from '@/shell/dataviews/selection/selectionAction'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { AddShiftsToJobModal, type ShiftsModalProps } from './AddShiftsToJobModal'
import { RemoveShiftsFromJobModal } from './RemoveShiftsFromJobModal'

/** What staff can do with the selected shifts of a table. */
export function ShiftSelectionActions() {
  const { t } = useI18n('components.shifts.shift-list.actions')
  const inspector = useShiftInspectorDialog()
  const { modal, openModal } = useAwaitedModal()
  // Each key is also the translation key of its label, so renaming one means renaming its text.
  const actions: SelectionAction<Shift>[] = [
    {
      key: 'edit-shifts',
      icon: 'pencil',
      variant: 'primary',
      filter: isEditableShift,
      uri: staffRoutes.shifts.edit,
    },
    {
      key: 'cancel-shifts',
      icon: 'trash',
      variant: 'danger',
      // hours that were declared can't be called off any more either
      filter: isEditableShift,
      uri: staffRoutes.shifts.cancel,
    },
    {
      key: 'edit-declaration',
      icon: modelIcons.declaration.icon,
      variant: 'secondary',
      filter: ({ status }) => status === 'Declared',
      uri: staffRoutes.shifts.editDeclarations,
    },
    {
      key: 'add-to-job',
      icon: 'message-plus',
      variant: 'tertiary',
      // The opposite of the filter of remove-from-job, so each shift suits exactly one of the two
      // and a mixed selection is split between them.
      filter: ({ job_id }) => !job_id,
      onAction: (shifts) => openModal(AddShiftsToJobModal, shifts),
    },
    {
      key: 'remove-from-job',
      icon: 'message-times',
      variant: 'tertiary',
      filter: ({ job_id }) => Boolean(job_id),
      onAction: (shifts) => openModal(RemoveShiftsFromJobModal, shifts),
    },
  ]
  // Comes last and without a filter, so it applies to whatever is selected, but only where an
  // inspector is available.
  if (inspector) {
    actions.push({
      key: 'inspect',
      icon: modelIcons.shiftInspector.icon,
      variant: modelIcons.shiftInspector.color,
      onAction: (shifts) => inspector.showInspector(shifts.map(({ id }) => id)),
    })
  }
  return (
    <>
      <SelectionActions
        actions={actions.map((action) => ({ ...action, label: t(action.key) }))}
        refetchDataContextAfterAction
        isDone={({ status }) => status === 'Cancelled'}
      />
      {modal}
    </>
  )
}

interface OpenModal {
  Modal: ComponentType<ShiftsModalProps>
  shifts: readonly Shift[]
}

/**
 * One constant array, so that useCurrentShifts gets the same value on each render while no modal
 * is open.
 */
const noShifts: readonly Shift[] = []

/** Shows one modal at a time; opening it resolves when it closes. */
function useAwaitedModal() {
  const [open, setOpen] = useState<OpenModal>()
  // Settles the promise of the modal that was opened last. It is a ref because changing it has to
  // show nothing and so needs no render.
  const resolve = useRef<(isChanged: boolean) => void>(undefined)
  const shifts = useCurrentShifts(open?.shifts ?? noShifts)

  const handleComplete = useOwnClose(open, (isChanged: boolean) => {
    setOpen(undefined)
    resolve.current?.(isChanged)
  })

  return {
    modal: open && <open.Modal shifts={shifts} onComplete={handleComplete} />,
    openModal(Modal: OpenModal['Modal'], shifts: readonly Shift[]) {
      // A modal that is still open gets replaced, and whoever waits for it hears that nothing
      // changed; otherwise that promise would stay pending. After a normal close this does
      // nothing, as a promise settles only once. It has to come before the ref is overwritten
      // below.
      resolve.current?.(false)
      setOpen({ Modal, shifts })
      // The function passed to a Promise runs at once, so the ref is filled before openModal
      // returns.
      return new Promise<boolean>((settle) => {
        resolve.current = settle
      })
    },
  }
}
