/*
 * Draws messages about the filter in force: what of it is invalid, which conditions narrow the
 * list out of sight, and which periods end before they start. Without a problems context around it
 * nothing is drawn. The filter context below ValidFilterProvider already lacks the fields that are
 * gone, so the last two messages are about conditions that still count. Problems are resolved
 * together by the clean function of that provider, unseen conditions by setting a filter without
 * them.
 */
import styled from '@emotion/styled'
import { atom } from 'jotai'
import { useContext } from 'react'
import { type FilterEntry, isNestedQuery, isSameFilter } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Callout } from '@/ui/primitives/notices/Callout'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import { useViewsContext } from '../views/viewsContext'
import { useDataContext } from './dataContext'
import { useFilterContext } from './filterContext'
import { listActiveEntries, listConditions, removeEntries } from './filterEditors/conditions'
import { endsBeforeStart } from './filterEditors/range'
import { listUnseenEntries } from './quickFilters/findQuickInput'
import { type FilterProblems, FilterProblemsContext } from './ValidFilterProvider'

/** Tells what the screen doesn't show of the filter: what doesn't count, and what else does. */
export function FilterNotice() {
  const filterProblems = useContext(FilterProblemsContext)
  return (
    filterProblems && (
      <>
        <Problems {...filterProblems} />
        <UnseenFilters />
        <EmptyPeriods />
      </>
    )
  )
}

/** What of the link or the saved view doesn't count. */
function Problems({ problems, clean }: FilterProblems) {
  const { t } = useI18n('components.filters.notice')
  if (!problems.length) return null
  // All problems share one callout, a blank line between them, because a single click on its
  // button cleans them all.
  return (
    <Callout
      variant="attention"
      icon="exclamation-triangle"
      margin={[2, 2, 1]}
      message={problems.map((problem) => t(problem)).join('\n\n')}
      actions={[{ key: 'clean', label: t('understood'), plain: true, onAction: clean }]}
    />
  )
}

/**
 * A nested query has no key of its own, so this descends to the conditions in it. One that holds
 * "city" and a group of "date" and "city" gives city, date, city; the caller drops the repeats.
 */
const listKeys = (entry: FilterEntry): string[] =>
  isNestedQuery(entry) ? entry.q.flatMap(listKeys) : [entry.key]

/**
 * Stands in where the data context has no atom, so that the hook below always has one to read. It
 * lives outside the component to stay the same atom between renders.
 */
const noBarAtom = atom(false)

/** What narrows the list although no input above it says so. */
function UnseenFilters() {
  const { t } = useI18n('components.filters')
  const nameField = useNameOfField()
  const { filter, setFilter } = useFilterContext() ?? {}
  const { filterOptions = [], filterBarAtom = noBarAtom } = useDataContext() ?? {}
  const hasBar = usePlainAtomValue(filterBarAtom)
  const view = useViewsContext()?.view
  // the name of a view tells enough
  if (!hasBar && view && isSameFilter(view.filter, filter)) return null
  // These entries are both named in the line and removed by its button, so the button takes away
  // just what the user reads.
  const entries = hasBar ? listUnseenEntries(filter, filterOptions) : listActiveEntries(filter)
  if (!entries.length) return null
  // Repeats are dropped after naming, since different keys can have the same label.
  const fields = [...new Set(entries.flatMap(listKeys).map(nameField))].join(', ')
  return (
    <Line role="status">
      <IconGlyph icon="filter" />
      <span>{t(hasBar ? 'notice.unseen' : 'notice.filtered', { fields })}</span>
      <IconButton
        icon="trash"
        size="small"
        muted
        title={t('remove', { field: fields })}
        onClick={() => setFilter?.(removeEntries(filter, entries))}
      />
    </Line>
  )
}

/** Dates typed without their year may be of the wrong one: "nothing found" would pass for an answer. */
function EmptyPeriods() {
  const { t } = useI18n('filters.builder')
  const nameField = useNameOfField()
  const periods = listConditions(useFilterContext()?.filter).filter(endsBeforeStart)
  // One line per name, however many periods a field has; that also makes the name fit to be the
  // key of its line.
  const fields = new Set(periods.map(({ key }) => nameField(key)))
  return [...fields].map((field) => (
    <Line key={field} role="status">
      <IconGlyph icon="exclamation-triangle" color="attention" />
      <span>{t('ends-before-start', { field })}</span>
    </Line>
  ))
}

/**
 * Gives a plain function, so that callers can use it inside loops, where hooks aren't allowed.
 */
function useNameOfField(): (key: string) => string {
  const { attr } = useI18n()
  const { filterOptions = [] } = useDataContext() ?? {}
  return (key) => {
    // The part after the last dot: "client.city" gives "city". Without a dot lastIndexOf is -1, so
    // the slice starts at 0 and keeps the whole key.
    const name = key.slice(key.lastIndexOf('.') + 1)
    return filterOptions.find((option) => option.key === key)?.label ?? attr(name, { defaultValue: name })
  }
}

const Line = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(0, 3)};
  font-size: ${fontSize(1)};
  color: ${readableColor('muted')};
`
