import { isEqual } from 'es-toolkit'
import { useStore } from 'jotai'
import { flushSync } from 'react-dom'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import type { FormApi } from '@/ui/forms/engine/form'
import { getAtPath } from '@/ui/forms/engine/paths'
import { focusInSight, listTabStops } from '@/ui/overlays/focusable'
import { type ImportRow, isUnreadCell, type ResolvedImportColumn } from '../importTypes'
import { listEitherDays } from '../mapping/turnedDays'
import { rowField } from './useRowField'

/** "18.5" may be half past six, or ten to seven; "8.75" is no time with 75 minutes. */
function listTimes(text: string): (string | undefined)[] {
  const [, hours = '', decimals] = /^(\d{1,2})[.,](\d{1,2})$/.exec(text) ?? []
  if (!decimals) return []
  const minutes = [Math.round(Number(`0.${decimals}`) * 60), Number(decimals.padEnd(2, '0'))]
  return minutes.map((each) =>
    each < 60 ? [hours, each].map((part) => String(part).padStart(2, '0')).join(':') : undefined,
  )
}

/** What an unclear cell can mean, by each way to read it: the cells of a column are all read in the same one. */
function listReadings({ type }: ResolvedImportColumn, cell: unknown): (string | undefined)[] {
  if (!isUnreadCell(cell)) return []
  return type === 'time' ? listTimes(cell.unread) : listEitherDays(cell.unread)
}

/** The way in which someone has read a cell for all rows, by its field. */
const answers = new WeakMap<FormApi['atoms'], Map<string, number>>()

/**
 * Once someone says how a cell is read, the other unclear ones of its column are read so too: there may be hundreds.
 * Whoever then changes their mind there does so for all of them.
 */
export function useAlikeCells(column: ResolvedImportColumn, name: string) {
  const t = useBundleTranslator('modules.imports.data-grid')
  const feedback = useFeedback()
  const store = useStore()
  const { atoms, getFieldAtom, initialData, register } = useEnclosingForm('useAlikeCells')

  function fillAlike(way: number, formerWay: number | undefined) {
    const changed = new Set(store.get(atoms.pathsAtom))
    const { rows } = initialData as { rows: ImportRow[] }
    const alike = rows.flatMap((_, index) => {
      const path = rowField(index, column.name)
      const given = getAtPath(initialData, path)
      const readings = listReadings(column, given)
      const value = readings[way]
      if (path === name || !value) return []
      const present = changed.has(path) ? store.get(getFieldAtom(path)).value : given
      const former = (formerWay === undefined ? undefined : readings[formerWay]) ?? given
      // what someone has put right by themselves stays
      return isEqual(present, former) ? { path, value } : []
    })
    if (!alike.length) return
    // the keyboard may have gone on to one of them, which gets another input
    const cell = document.activeElement?.closest('[role="cell"]')
    flushSync(() =>
      register(
        alike.map(({ path }) => path),
        alike.map(({ value }) => value),
      ),
    )
    if (cell && !cell.contains(document.activeElement)) focusInSight(listTabStops(cell)[0])
    // most of them are out of sight
    feedback?.toast.info(t('filled-alike', { count: alike.length }))
  }

  function answer(value: unknown, next?: Element | null) {
    const readings = listReadings(column, getAtPath(initialData, name))
    const way = readings.findIndex((reading) => reading === value)
    if (way < 0) return
    const ofForm = answers.get(atoms) ?? new Map<string, number>()
    const formerWay = ofForm.get(name)
    answers.set(atoms, ofForm.set(name, way))
    // a cell gets the focus first; a button may send the rows before anything that waits
    if (next?.closest('[role="cell"]')) setTimeout(() => fillAlike(way, formerWay))
    else fillAlike(way, formerWay)
  }

  return {
    answer,
    changeAnswer(value: unknown) {
      if (answers.get(atoms)?.has(name)) answer(value)
    },
  }
}
