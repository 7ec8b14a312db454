import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useMistake } from '../inputs/typing/useMistake'
import { useFieldProblem } from './engine/useFieldHold'
import type { FormControl } from './engine/useFormControl'
import { useLastFitting } from './useLastFitting'

const isMade = (choice: unknown): boolean => choice !== null && choice !== undefined && choice !== ''

/**
 * Asks for another choice where that of a field isn't offered. One that was stored so can be saved as it is; one
 * that other changes in the form have made impossible can't, unless `canStay` says otherwise. Nothing is asked while
 * nobody knows what is offered, as in a field that is locked. Gives the marks of `useMistake`.
 */
export function useOfferedChoice(
  { path, value }: Pick<FormControl<unknown>, 'path' | 'value'>,
  isOffered: boolean | undefined,
  canStay?: boolean,
): ReturnType<typeof useMistake> {
  const t = useBundleTranslator('components.forms')
  const lastOffered = useLastFitting(path, value, isOffered === true)
  const message = path && isMade(value) && isOffered === false ? t('no-longer-fits') : undefined
  const wasStored = !Object.is(lastOffered, value)
  useFieldProblem(path, (canStay ?? wasStored) ? undefined : message)
  return useMistake(message)
}
