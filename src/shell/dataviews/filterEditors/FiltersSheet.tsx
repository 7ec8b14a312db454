/*
 * Keeps a draft of the filter while the sheet is open and passes it to the context it was given on
 * apply. The usual editor list works on the draft, because a second `FilterContext` around it
 * replaces `filter` and `setFilter`. Closing without applying leaves the outer filter as it was.
 */
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useStateRef } from '@/core/util/useStateRef'
import { Button } from '@/ui/buttons/Button'
import { FormFooter } from '@/ui/forms/FormFooter'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { FilterContext, type FilterContextValue } from '../filterContext'
import { listActiveEntries } from './conditions'
import { FilterEditorList } from './FilterEditorList'

interface FiltersSheetProps {
  title: string
  context: FilterContextValue
  onClose: () => void
}

/** Edits the filter over the whole screen; the records follow once it is applied. */
export function FiltersSheet({ title, context, onClose }: FiltersSheetProps) {
  const t = useBundleTranslator('components.filters.sheet')
  // No filter is null in the draft and undefined in the context, hence the conversions both ways.
  const [filter, setFilter, latestFilter] = useStateRef(context.filter ?? null)
  const edited = useMemo(
    (): FilterContextValue => ({
      ...context,
      filter: filter ?? undefined,
      setFilter: (next) => setFilter(next ?? null),
    }),
    [context, filter, setFilter],
  )

  function handleClear() {
    // Has to come first: an input that is left stores its pending text, which would otherwise end
    // up in the emptied filter.
    leaveInput()
    setFilter({ q: [] })
  }

  function handleApply() {
    leaveInput()
    // Leaving the input may just have changed the draft, and `filter` is still that of the last
    // render, so the ref is read. The comparison is by identity: an untouched draft sets nothing.
    if (latestFilter.current !== (context.filter ?? null)) context.setFilter(latestFilter.current)
    onClose()
  }

  return (
    <Modal onClose={onClose}>
      <Window title={title} icon="filter">
        <WindowSection scroll>
          <FilterContext value={edited}>
            <FilterEditorList />
          </FilterContext>
        </WindowSection>
        <FormFooter>
          <Button
            plain
            icon="trash"
            label={t('clear')}
            disabled={!listActiveEntries(filter).length}
            onClick={handleClear}
          />
          <Button icon="check" label={t('apply')} onClick={handleApply} />
        </FormFooter>
      </Window>
    </Modal>
  )
}

/** What was typed last counts too: not every device takes the focus out of an input when a button is tapped. */
function leaveInput() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
