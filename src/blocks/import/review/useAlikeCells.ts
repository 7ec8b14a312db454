import { useStore } from 'jotai'
import { flushSync } from 'react-dom'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { getAtPath } from '@/ui/forms/engine/paths'
import { focusInSight, listTabStops } from '@/ui/overlays/focusable'
import { type ImportRow, isUnreadCell, type ResolvedImportColumn } from '../importTypes'
import { listEitherDays } from '../mapping/turnedDays'
import { rowField } from './useRowField'

/** "18.5" may be half past six, or ten to seven. */
function listTimes(text: string): string[] {
  const [, hours = '', decimals = ''] = /^(\d{1,2})[.,](\d{1,2})$/.exec(text) ?? []
  const minutes = [Number(`0.${decimals}`) * 60, Number(decimals.padEnd(2, '0'))]
  return minutes.map((each) =>
    [hours, Math.round(each)].map((part) => String(part).padStart(2, '0')).join(':'),
  )
}

/** Whether it was only unclear how a text is read. What it means in one row, it means in all. */
const isReading = ({ type }: ResolvedImportColumn, text: string, value: unknown) =>
  (type === 'time' ? listTimes(text) : listEitherDays(text)).some((each) => each === value)

/** Gives what someone made of a text to the other rows where the column says the same: there may be hundreds. */
export function useAlikeCells(column: ResolvedImportColumn) {
  const store = useStore()
  const { atoms, getFieldAtom, initialData, register } = useEnclosingForm('useAlikeCells')

  function fillAlike(text: string, value: unknown) {
    const changed = new Set(store.get(atoms.pathsAtom))
    const readNow = (path: string) =>
      changed.has(path) ? store.get(getFieldAtom(path)).value : getAtPath(initialData, path)
    const { rows } = initialData as { rows: ImportRow[] }
    const alike = rows
      .map((_, index) => rowField(index, column.name))
      .filter((path) => {
        const cell = readNow(path)
        return isUnreadCell(cell) && cell.unread === text
      })
    if (!alike.length) return
    // the keyboard may have gone on to one of them, which gets another input
    const cell = document.activeElement?.closest('[role="cell"]')
    flushSync(() => register(alike, Array(alike.length).fill(value)))
    if (cell && !cell.contains(document.activeElement)) focusInSight(listTabStops(cell)[0])
  }
  return (text: string, value: unknown) => {
    // once the next cell has the focus
    if (isReading(column, text, value)) setTimeout(() => fillAlike(text, value))
  }
}
