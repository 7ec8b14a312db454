import { useLayoutEffect, useRef } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useMistake } from '../inputs/typing/useMistake'
import { useFieldProblem } from './engine/useFieldHold'
import type { FormControl } from './engine/useFormControl'

const isMade = (choice: unknown): boolean => choice !== null && choice !== undefined && choice !== ''

/**
 * Asks for another choice where that of a field isn't offered. One that was stored so can be saved as it is; one
 * that other changes in the form have made impossible can't, unless `canStay` says otherwise. Gives the marks of
 * `useMistake`.
 */
export function useOfferedChoice(
  { path, value }: Pick<FormControl<unknown>, 'path' | 'value'>,
  isOffered: boolean,
  canStay?: boolean,
): ReturnType<typeof useMistake> {
  const t = useBundleTranslator('components.forms')
  const lastOffered = useRef<unknown>(undefined)
  useLayoutEffect(() => {
    if (isOffered) lastOffered.current = value
  })
  const message = path && isMade(value) && !isOffered ? t('no-longer-fits') : undefined
  const wasStored = !Object.is(lastOffered.current, value)
  useFieldProblem(path, (canStay ?? wasStored) ? undefined : message)
  return useMistake(message)
}
