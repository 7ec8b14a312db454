/*
 * Turns the buttons of a dialog, given as preset names or as objects, into actions for its footer.
 * Each entry is first resolved to one shape, and then either its own action is used or one is made
 * that reports to onResult.
 */
import type { Translator } from '@/core/i18n/translator'
import type { Action, DialogButton, DialogButtonPreset, DialogProps } from '../actions/action'

/** Their labels are keys of the bundle "words". */
const dialogButtonPresets: Record<DialogButtonPreset, DialogButton & { label: string }> = {
  Confirm: { key: 'Confirm', label: 'ok', icon: 'check-circle', variant: 'success', value: true },
  Cancel: { key: 'Cancel', label: 'cancel', icon: 'times-circle', variant: 'danger', value: false },
  Close: { key: 'Close', label: 'close', icon: 'times', variant: 'muted', value: false },
  Yes: { key: 'Yes', label: 'yes', icon: 'check-circle', variant: 'success', value: true },
  No: { key: 'No', label: 'no', icon: 'times-circle', variant: 'danger', value: false },
  Delete: { key: 'Delete', label: 'yes-delete', icon: 'trash', variant: 'danger', value: true },
  CancelDelete: { key: 'CancelDelete', label: 'no', variant: 'muted', value: false },
}

/**
 * Only preset labels are translated; the label of an object is shown as it stands.
 */
function readButton(entry: DialogButtonPreset | DialogButton, word: Translator): DialogButton {
  if (typeof entry !== 'string') return entry
  const preset = dialogButtonPresets[entry]
  return { ...preset, label: word(preset.label) }
}

/** One action for each button; those without an own action answer the dialog. */
export const toDialogActions = (
  buttons: NonNullable<DialogProps['buttons']>,
  onResult: DialogProps['onResult'],
  word: Translator,
): Action[] =>
  buttons.map((entry, index) => {
    // An own action is passed on unchanged, so pressing it doesn't call onResult.
    const { key, label, icon, variant, value, action } = readButton(entry, word)
    if (action) return action
    return {
      key: `${label ?? ''}${index}`,
      label,
      icon,
      variant,
      // Pressing the second of Delete and CancelDelete reports false, "CancelDelete", 1 and the
      // translated label.
      onAction: () => {
        onResult?.(value, key, index, label || undefined)
      },
    }
  })
