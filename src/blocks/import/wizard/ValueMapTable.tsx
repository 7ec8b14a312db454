/*
 * Lets a user say what each distinct value of a source column stands for in the template column.
 * Choices live in the atom of the column, in a `valueMap` keyed by the text of the cell, so rows,
 * name matching and the AI button all write to the same place. Names that match are filled in
 * before the first paint and never replace a choice, whereas an AI answer does. Long lists are
 * drawn virtually, with the values that need a choice on top.
 */
import styled from '@emotion/styled'
import { partition } from 'es-toolkit'
import { useAtom, useSetAtom } from 'jotai'
import { memo, useCallback, useLayoutEffect, useMemo, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { VirtualRows } from '@/ui/lists/VirtualRows'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { space } from '@/ui/theme/styles'
import { mapImportValuesWithAi } from '../ai/mapImportValuesWithAi'
import { useAiImportSettings } from '../ai/useAiImportSettings'
import type { ImportCell, ImportSourceColumn, ResolvedImportColumn } from '../importTypes'
import { cellText } from '../mapping/cellText'
import { distinctSourceValues } from '../mapping/distinctSourceValues'
import { matchNames } from '../mapping/matchNames'
import { needsValueMap } from '../mapping/needsValueMap'
import { useColumnMapping } from '../mapping/useColumnMapping'
import { nameFormerOption, useImportColumnOptions } from '../mapping/useImportColumnOptions'
import { useOlderShiftOptions } from '../mapping/useOlderShiftOptions'
import { isEmptyCell } from '../source/worksheet'
import { useImport } from '../state/useImport'
import { Remark } from './columnTexts'
import { ImportCellValue } from './ImportCellValue'

interface ValueMapTableProps {
  column: ImportSourceColumn
  target: ResolvedImportColumn
}

/**
 * Keyed like the value map, by the text of the cell.
 */
type Comments = Readonly<Record<string, string>>

/** So many values fit on a page; more scroll in a box of their own. */
const manyValues = 30

/** What the values of a source column stand for, where its target knows only some values. */
export function ValueMapTable({ column, target: templateColumn }: ValueMapTableProps) {
  const { atoms } = useColumnMapping()
  const t = useBundleTranslator('modules.imports.mapping.column')
  const accepted = useImportColumnOptions(templateColumn)
  // Null is a choice of its own, to leave the cell empty. The array goes to every memoised row, so
  // a new one on each render would redraw them all.
  const options = useMemo(
    (): SelectOption[] => [
      { value: null, label: t('leave-empty'), icon: 'ban', color: 'muted' },
      ...accepted,
    ],
    [t, accepted],
  )
  const { sourceRows } = useImport()
  const sorted = useMemo(
    () => distinctSourceValues(sourceRows ?? [], column.index),
    [sourceRows, column.index],
  )
  const olderShifts = useOlderShiftOptions(sorted, templateColumn)
  // Older shifts count for matching names, for the AI request and for naming a chosen value; the
  // dropdown itself is built from `accepted`, without them.
  const target = useMemo(
    () => ({ ...templateColumn, options: [...templateColumn.options, ...olderShifts] }),
    [templateColumn, olderShifts],
  )
  const [mapping, setMapping] = useAtom(atoms.column(column.index))
  // Taken once, at mounting. Were it to follow the mapping, a row would jump down the list as soon
  // as something was chosen for it.
  const [knownAtStart] = useState(() => ({ ...matchNames(sorted, target), ...mapping.valueMap }))
  // the few among hundreds of names that need a choice would be hard to find
  const values = useMemo(() => {
    const needsChoice = (value: ImportCell) => !Object.hasOwn(knownAtStart, cellText(value))
    // With 40 values of which 3 are unknown, those 3 come first and the other 37 follow, both
    // groups in their sorted order. Up to and including 30 values the order is left as it is.
    return sorted.length > manyValues ? partition(sorted, needsChoice).flat() : sorted
  }, [sorted, knownAtStart])
  const [comments, setComments] = useState<Comments>({})
  // State instead of a ref: setting it renders once more, and that render hands the mounted
  // element to `VirtualRows`.
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  // A cleared select may give undefined; it is stored as null, so the key exists and the value
  // counts as decided.
  const setTarget = useCallback(
    (key: string, value: unknown) =>
      setMapping((current) => ({ ...current, valueMap: { ...current.valueMap, [key]: value ?? null } })),
    [setMapping],
  )
  // a name in full needs nobody's choice; what was chosen stays, also to leave it empty
  useLayoutEffect(() => {
    // Present entries are spread last and win: names {A: 1, B: 2} over a map {B: null} give {A: 1,
    // B: null}. When every matched key is there already, the same object is returned and nothing
    // renders again.
    const named = matchNames(values, target)
    setMapping((current) => {
      const isKnown = Object.keys(named).every((key) => Object.hasOwn(current.valueMap ?? {}, key))
      return isKnown ? current : { ...current, valueMap: { ...named, ...current.valueMap } }
    })
  }, [target, values, setMapping])
  // where there is nothing to choose, the values can still be left empty
  if (!accepted.length && !needsValueMap(target)) return null

  const renderValue = (index: number) => {
    const key = cellText(values[index])
    // Tells a value without an entry from one mapped to null: the first is marked for attention,
    // the second counts as done. `hasOwn` also keeps a cell with a text like "constructor" from
    // finding a member of the prototype.
    const isMapped = Object.hasOwn(mapping.valueMap ?? {}, key)
    return (
      <MappedValue
        key={key}
        column={target}
        name={key}
        value={values[index]}
        isMapped={isMapped}
        target={isMapped ? mapping.valueMap?.[key] : undefined}
        options={options}
        comment={Object.hasOwn(comments, key) ? comments[key] : undefined}
        onChange={setTarget}
      />
    )
  }
  // 30 values are drawn in full, from 31 on they scroll. The AI button needs at least one accepted
  // option to map to.
  return (
    <>
      {accepted.length > 0 && (
        <AutoMapButton column={column} target={target} values={values} onComments={setComments} />
      )}
      {values.length > manyValues ? (
        <ScrollingValues ref={setScroller}>
          <VirtualRows
            scroller={scroller}
            count={values.length}
            estimatedHeight={52}
            getKey={(index) => cellText(values[index])}
            renderRow={renderValue}
          />
        </ScrollingValues>
      ) : (
        <div>{values.map((_, index) => renderValue(index))}</div>
      )}
    </>
  )
}

interface MappedValueProps {
  /** Of the template. */
  column: ResolvedImportColumn
  /** The value as the key of the value map. */
  name: string
  value: ImportCell
  isMapped: boolean
  /**
   * Null when the value is to be left empty, undefined when nothing was decided.
   */
  target: unknown
  options: readonly SelectOption[]
  comment?: string
  /**
   * Gets the name back, so that one stable callback serves all rows and `memo` can skip those that
   * didn't change.
   */
  onChange: (name: string, target: unknown) => void
}

const MappedValue = memo(function MappedValue(props: MappedValueProps) {
  const { column, name, value, isMapped, target, options, comment, onChange } = props
  const t = useBundleTranslator('modules.imports.mapping.column')
  return (
    <ValueRow>
      <SourceValue>
        <ImportCellValue value={value} />
      </SourceValue>
      <IconGlyph icon="equals" color={isMapped ? 'success' : 'attention'} />
      <Choice>
        <Select
          small
          nullable
          aria-label={isEmptyCell(value) ? t('empty-cells') : name}
          options={options}
          value={target}
          getDisplayValue={(id) => nameFormerOption(column, id)}
          onChange={(next) => onChange(name, next)}
        />
        {comment && (
          <Remark>
            <IconGlyph icon="wand-sparkles" color="attention" inline /> {comment}
          </Remark>
        )}
      </Choice>
    </ValueRow>
  )
})

/**
 * `column` is used to find the atom, `target` goes to the AI service and already includes the
 * older shifts.
 */
interface AutoMapButtonProps extends ValueMapTableProps {
  values: readonly ImportCell[]
  onComments: (comments: Comments) => void
}

/** Asks the tenant's own AI service what the values stand for. */
function AutoMapButton({ column, target, values, onComments }: AutoMapButtonProps) {
  const t = useBundleTranslator('modules.imports.mapping.column')
  const feedback = useFeedback()
  const { atoms } = useColumnMapping()
  const setMapping = useSetAtom(atoms.column(column.index))
  const { aiSettings, openAiIsAvailable } = useAiImportSettings()
  // Comes after the hooks, which React needs to run in the same order on every render.
  if (!openAiIsAvailable) return null

  const action: Action = {
    key: 'auto-map-values',
    label: t('auto-map-values'),
    icon: 'magic-wand-sparkles',
    async onAction() {
      // Old remarks go first, so that none are left beside the values if the request fails.
      onComments({})
      const answer = await mapImportValuesWithAi({ column: target, sourceValues: values, aiSettings })
      if (!answer) throw new Error(t('auto-map-failed'))
      const { valueMap, comments } = answer
      feedback?.toast.success(
        t('auto-mapped-values', {
          mapped: Object.keys(valueMap).length,
          total: values.length,
          comments: Object.keys(comments).length,
        }),
      )
      // Works on the mapping as it is when the answer arrives, so choices made while waiting
      // aren't lost unless the answer has the same key. Here the answer wins: {A: 1, B: null} with
      // an answer {B: 5} becomes {A: 1, B: 5}.
      setMapping((current) =>
        // another target was chosen meanwhile: the answer is about the old one
        current.mapTo === target.name
          ? { ...current, valueMap: { ...current.valueMap, ...valueMap } }
          : current,
      )
      onComments(comments)
    },
  }
  return <ActionButton action={action} plain size="small" style={{ alignSelf: 'flex-start' }} />
}

/**
 * The capped height makes this box scroll, and `VirtualRows` gets it as its scroller. With a root
 * font of 16px, 24rem are 384px, about seven rows of the estimated 52px.
 */
const ScrollingValues = styled.div`
  max-height: 24rem;
  overflow: auto;
`

const ValueRow = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(1, 0)};
`

/**
 * Starts at 6rem beside the 12rem of `Choice`; where these, the icon and the gaps don't fit, the
 * row wraps. Spare width is shared one to three, so of 8rem the value gets 2 and the choice 6.
 */
const SourceValue = styled.div`
  flex: 1 1 6rem;
  min-width: 0;
  overflow-wrap: anywhere;
`

const Choice = styled.div`
  flex: 3 1 12rem;
  min-width: 0;
`
