import { useMemo } from 'react'
import type { Action } from './action'

const displayKeys = [
  'title',
  'label',
  'subTitle',
  'meta',
  'icon',
  'rightIcon',
  'confirmMessage',
  'tooltip',
  'isDisabled',
] as const

type DisplayKey = (typeof displayKeys)[number]

type Shown<Value> = Value extends (context: never) => infer Result ? Result : Value

/** An action whose display keys hold their values for one context. */
type ResolvedAction = Omit<Action, DisplayKey> & { [key in DisplayKey]?: Shown<Action[key]> }

const isDisplayKey = (key: string | symbol): key is DisplayKey =>
  (displayKeys as readonly (string | symbol)[]).includes(key)

/** A view of the action for a context; each display key is worked out when it is read. */
export function resolveActionDisplay(action: Action, context: unknown): ResolvedAction {
  return new Proxy(action, {
    get(target, key) {
      const value: unknown = Reflect.get(target, key)
      return isDisplayKey(key) && typeof value === 'function' ? value(context) : value
    },
  }) as ResolvedAction
}

/** The same view for as long as the action and the context stay the same. */
export const useResolvedAction = (action: Action | undefined, context: unknown): ResolvedAction | undefined =>
  useMemo(() => action && resolveActionDisplay(action, context), [action, context])
