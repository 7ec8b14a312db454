import { simplifyText } from '@/core/text/simplifyText'
import type { ImportCell, ImportColumnOption, ResolvedImportColumn } from '../importTypes'
import { cellText } from './cellText'

const simplifyName = (name: string) => simplifyText(name).trim().replace(/\s+/g, ' ')

/** "Vries, Anna de" is how payrolls write "Anna de Vries". */
const turnName = (name: string) => name.replace(/^([^,]+),([^,]+)$/, '$2 $1')

function listNames({ value, label, meta, distinctions }: ImportColumnOption, resource?: string): string[] {
  // shifts have no names of their own
  if (resource === 'shifts') return [String(value)]
  const names = [label, typeof value === 'string' ? value : undefined, distinctions ? undefined : meta?.title]
  return names.filter((name) => typeof name === 'string').map(simplifyName)
}

/** The values that are the name of one choice, and of no other, with that choice. */
export function matchNames(
  values: readonly ImportCell[],
  { options, resource }: Pick<ResolvedImportColumn, 'options' | 'resource'>,
): Record<string, string | number> {
  const choices = new Map<string, string | number | undefined>()
  for (const option of options) {
    for (const name of new Set(listNames(option, resource))) {
      choices.set(name, choices.has(name) ? undefined : option.value)
    }
  }
  const findChoice = (name: string) => choices.get(simplifyName(name))
  return Object.fromEntries(
    values.flatMap((value) => {
      if (value === null || value === undefined) return []
      const key = cellText(value)
      const choice = findChoice(key) ?? (resource === 'workers' ? findChoice(turnName(key)) : undefined)
      return choice === undefined ? [] : [[key, choice]]
    }),
  )
}
