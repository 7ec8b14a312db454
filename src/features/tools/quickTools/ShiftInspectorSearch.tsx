/*
 * Shows a date input, a text input and, once there is a date, the shifts of that day as search
 * results. The outer component holds date and text, and the inner one reads the shifts from the
 * synced store, drops cancelled ones unless asked, turns them into search items and matches these
 * against the text. Each step is memoized on the one before, so typing does not build the items or
 * the Fuse index again. A day before the sync cutoff gets a notice instead of the message that
 * nothing was found.
 */
import styled from '@emotion/styled'
import Fuse from 'fuse.js'
import { useMemo, useState } from 'react'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { CutoffNotice } from '@/shell/dataviews/timetable/CutoffNotice'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { DateInput } from '@/ui/dates/DateInput'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { fontSize, readableColor, space, surfaceBackground } from '@/ui/theme/styles'
import { WindowSection } from '@/ui/windows/WindowSection'
import { SearchResultList } from '../search/SearchResultList'
import type { StaffSearchItem, StaffSearchResult } from '../search/searchItem'
import { useShiftSearchItems } from '../search/shiftSearchItems'
import { listTypedWords } from '../search/typedWords'

/**
 * A threshold of 0.3 forgives small typing errors: "zikenhuis" misses one letter out of nine,
 * about 0.11, and still finds "Ziekenhuis". With ignoreLocation a hit late in a long text counts
 * as much as one at its start.
 */
const fuzziness = {
  keys: ['label', 'meta.label'],
  threshold: 0.3,
  ignoreLocation: true,
  minMatchCharLength: 2,
  includeScore: true,
  ignoreDiacritics: true,
}

function findItems(
  fuse: Fuse<StaffSearchItem>,
  items: readonly StaffSearchItem[],
  text: string,
): StaffSearchResult[] {
  const wanted = text.trim()
  // Blank text keeps the whole day in the list, with the score 0 that Fuse gives a perfect match.
  if (!wanted) return items.map((item) => ({ item, score: 0 }))
  const matches = listTypedWords(wanted)
  return fuse.search(wanted).map(({ item, score = 0, refIndex }) => ({ item, score, refIndex, matches }))
}

/** Lists the shifts of one day, and narrows them down while someone types. */
export function ShiftInspectorSearch() {
  const word = useBundleTranslator('words')
  const translateAttribute = useBundleTranslator('attributes')
  const t = useBundleTranslator('components.staff-search.shift-inspector')
  // Null means no day is chosen, which disables the text input and takes ShiftsOfDay away along
  // with its toggle state; the text is kept here and applies again to the next day.
  const [date, setDate] = useState<string | null>(null)
  const [text, setText] = useState('')
  return (
    <>
      <WindowSection padding={[0, 3, 3]}>
        <Inputs>
          <DateInput
            nullable
            autoFocus
            aria-label={translateAttribute('date')}
            value={date}
            onChange={setDate}
          />
          <TextInput
            autoComplete="off"
            icon="search"
            aria-label={word('search')}
            placeholder={word('search')}
            disabled={!date}
            value={text}
            onChange={(next) => setText(next ?? '')}
          />
        </Inputs>
      </WindowSection>
      {date ? (
        <ShiftsOfDay date={date} text={text} />
      ) : (
        <NoContent icon="calendar" message={t('select-date')} padding={[0, 3, 3]} />
      )}
    </>
  )
}

function ShiftsOfDay({ date, text }: { date: string; text: string }) {
  const t = useBundleTranslator('components.staff-search.shift-inspector')
  const { formatDate } = useLocale()
  const [showCancelled, setShowCancelled] = useState(false)
  const shifts = useSyncFilteredModels('shifts', { date })
  const candidates = useMemo(
    () => (showCancelled ? shifts : shifts.filter(({ status }) => status !== 'Cancelled')),
    [shifts, showCancelled],
  )
  const items = useShiftSearchItems(candidates, true)
  // The index holds the items it was built from, so it has to be replaced whenever they change.
  const fuse = useMemo(() => new Fuse(items, fuzziness), [items])
  const results = useMemo(() => findItems(fuse, items, text), [fuse, items, text])
  const cutoffDate = useShiftSyncCutoffDate()
  // Both sides are year-month-day strings, for which alphabetical order is also the order of time.
  const isBeforeCutoff = date < toApiDate(cutoffDate)
  // The query has the date in it because SearchResultList shows only its placeholder for a blank
  // query, and the day must be listed before a word is typed.
  return (
    <>
      <WindowSection scroll padding={0}>
        <SearchResultList
          items={results}
          query={`${text} ${formatDate(date)}`}
          noResults={!isBeforeCutoff && <NoContent message={t('not-found')} padding={[0, 3, 3]} />}
        />
        {isBeforeCutoff && (
          <CutoffNotice
            date={cutoffDate}
            firstDate={parseDate(date)}
            shiftsTableUri={staffRoutes.shifts.overview}
          />
        )}
      </WindowSection>
      <Footer>
        <Toggle
          label={t('show-cancelled')}
          labelIcon="trash"
          isChecked={showCancelled}
          onChange={setShowCancelled}
        />
        <span role="status">{t('found', { count: results.length })}</span>
      </Footer>
    </>
  )
}

const Inputs = styled.div`
  display: flex;
  gap: ${space(2)};
`

const Footer = styled.footer`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(3)};
  padding: ${space(2, 3)};
  background: ${surfaceBackground()};
  color: ${readableColor('muted')};
  font-size: ${fontSize(2)};
`
