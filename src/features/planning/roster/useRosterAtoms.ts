import { atom } from 'jotai'
import { useState } from 'react'
import type { RosterRow } from './rows/rosterRow'

const createAtoms = () => ({
  scrollPositionAtom: atom({ left: 0, top: 0 }),
  /** The row whose menu is open. */
  showContextMenuForWorkerAtom: atom<RosterRow | null>(null),
})

export type RosterAtoms = ReturnType<typeof createAtoms>

/** What changes often, so that only the pieces that read it are drawn anew; each roster has its own. */
export const useRosterAtoms = (): RosterAtoms => useState(createAtoms)[0]
