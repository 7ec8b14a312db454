import { atom, useAtomValue } from 'jotai'
import { useChange } from '@/core/util/useChange'
import { useFormContext } from './context'

const neverAtom = atom(0)

/** For what an input keeps beside its value: runs when the form around it has got its first values again. */
export function useFormReset(handleReset: () => void): void {
  useChange(useAtomValue(useFormContext()?.atoms.resetCountAtom ?? neverAtom), handleReset)
}
