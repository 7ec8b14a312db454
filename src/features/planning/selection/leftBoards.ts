import { atom, useStore } from 'jotai'
import { useEffect, useEffectEvent } from 'react'
import type { Shift } from '@/domain/records/shifts'
import type { PlanningAtoms } from '../board/planningContext'
import { nothingLeft, pickLeftChoices } from './leftChoices'
import type { LeftChoices } from './selection'

/** What wasn't saved yet when a board was left, by its key: it is there again when someone comes back. */
const leftBoardsAtom = atom<Readonly<Record<string, LeftChoices>>>({})

export const readLeftBoard = (store: ReturnType<typeof useStore>, boardKey: string): LeftChoices =>
  store.get(leftBoardsAtom)[boardKey] ?? nothingLeft

interface OpenBoard {
  /** Without one its choices end with the board. */
  boardKey: string
  shifts: readonly Shift[]
  atoms: Pick<PlanningAtoms, 'selectionAtom' | 'leftChoicesAtom'>
}

/** Keeps what a board has to save while it is closed. */
export function useLeftBoard({ boardKey, shifts, atoms }: OpenBoard): void {
  const store = useStore()
  const keepChoices = useEffectEvent((isLeaving: boolean) => {
    const left = store.get(atoms.leftChoicesAtom)
    const chosen = { ...left.selection, ...store.get(atoms.selectionAtom) }
    const choices = isLeaving ? pickLeftChoices(chosen, [...left.shifts, ...shifts]) : nothingLeft
    store.set(leftBoardsAtom, ({ [boardKey]: _, ...others }) =>
      boardKey && choices.shifts.length ? { ...others, [boardKey]: choices } : others,
    )
  })
  useEffect(() => {
    keepChoices(false)
    return () => keepChoices(true)
  }, [])
}
