import type { ReactElement, ReactNode, SyntheticEvent } from 'react'
import type { User } from '@/core/auth/user'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '../icons/iconNames'

/** A value, or how it follows from what the action applies to. */
export type Display<Value, Context> = Value | ((context: Context) => Value)

export interface ActionMeta {
  key: string
  icon?: IconName
  label: ReactNode
  color?: ThemeColorName
}

interface ActionTooltip {
  title?: string
  label?: ReactNode
  color?: ThemeColorName
  icon?: IconName
  avatar?: User
}

export type ActionEvent = SyntheticEvent | KeyboardEvent

/**
 * Something the user can do, described once: how its control looks, and what running it does. Buttons,
 * menus, dialogs and page headers all run the same description. It has exactly one runner: `onAction`,
 * `mutation` or `uri`.
 */
// biome-ignore lint/suspicious/noExplicitAny: a list mixes actions of different contexts; each checks its own
export interface Action<Context = any> {
  key?: string
  label?: Display<ReactNode, Context>
  /** Stands in for the label where there is only an icon. */
  title?: Display<string | undefined, Context>
  subTitle?: Display<ReactNode, Context>
  meta?: Display<ActionMeta[] | undefined, Context>
  icon?: Display<IconName | ReactElement | undefined, Context>
  rightIcon?: Display<IconName | undefined, Context>
  tooltip?: Display<ActionTooltip | undefined, Context>
  isDisabled?: Display<boolean | undefined, Context>
  /** Asked before running; an empty text asks nothing. */
  confirmMessage?: Display<ReactNode, Context>
  confirmDialogOptions?: Partial<DialogProps>
  variant?: ThemeColorName
  plain?: boolean
  /** The control's events that start the action; "onClick" when absent. */
  trigger?: string | string[]
  openLinkInNewWindow?: boolean
  openLinkInNewTab?: boolean
  /** Takes over the whole run: a menu that handles all its rows itself. */
  actionHandler?: (action: Action<Context>, context: Context) => unknown
  /** A path as its result is gone to; a function as its result is run. */
  onAction?: (context: Context, event?: ActionEvent) => unknown
  mutation?: { mutateAsync: (context: Context) => Promise<unknown> }
  uri?: Display<string, Context>
}

export type DialogButtonPreset = 'Confirm' | 'Cancel' | 'Close' | 'Yes' | 'No' | 'Delete' | 'CancelDelete'

export interface DialogButton {
  key: string
  label?: string
  icon?: IconName
  variant?: ThemeColorName
  /** What the dialog answers when this button is pressed. */
  value?: unknown
  /** Runs in place of answering; the dialog stays. */
  action?: Action
}

export interface DialogProps {
  /** A text is read as markdown. */
  message?: ReactNode
  title?: string
  buttons?: (DialogButtonPreset | DialogButton)[]
  onResult?: (value: unknown, key?: string, index?: number, label?: string) => void
  isError?: boolean
  /** Laid over the dialog's window and modal. */
  card?: Record<string, unknown>
  modal?: Record<string, unknown>
  disableEnterToConfirm?: boolean
  children?: ReactNode
}

/** Shows a dialog and gives the value of the pressed button. */
export type ShowDialog = (props: DialogProps | string) => Promise<unknown>

declare module '@/core/feedback/context' {
  interface Feedback {
    showDialog: ShowDialog
    /** The same with the buttons "Oké" and "Annuleren". */
    showConfirmDialog: ShowDialog
  }
}
