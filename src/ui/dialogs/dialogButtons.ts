import type { Action, DialogButton, DialogButtonPreset, DialogProps } from '../actions/action'

export const dialogButtonPresets: Record<DialogButtonPreset, DialogButton> = {
  Confirm: { key: 'Confirm', label: 'Oké', icon: 'check-circle', variant: 'success', value: true },
  Cancel: { key: 'Cancel', label: 'Annuleren', icon: 'times-circle', variant: 'danger', value: false },
  Close: { key: 'Close', label: 'Sluiten', icon: 'times', variant: 'muted', value: false },
  Yes: { key: 'Yes', label: 'Ja', icon: 'check-circle', variant: 'success', value: true },
  No: { key: 'No', label: 'Nee', icon: 'times-circle', variant: 'danger', value: false },
  Delete: { key: 'Delete', label: 'Ja, verwijder', icon: 'trash', variant: 'danger', value: true },
  CancelDelete: { key: 'CancelDelete', label: 'Nee', variant: 'muted', value: false },
}

/** One action for each button; those without an own action answer the dialog. */
export const toDialogActions = (
  buttons: NonNullable<DialogProps['buttons']>,
  onResult: DialogProps['onResult'],
): Action[] =>
  buttons.map((entry, index) => {
    const { key, label, icon, variant, value, action } =
      typeof entry === 'string' ? dialogButtonPresets[entry] : entry
    if (action) return action
    return {
      key: `${label ?? ''}${index}`,
      label,
      icon,
      variant,
      onAction: () => {
        onResult?.(value, key, index, label || undefined)
      },
    }
  })
