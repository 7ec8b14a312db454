import styled from '@emotion/styled'
import { type KeyboardEvent, useEffect, useEffectEvent, useMemo } from 'react'
import type { FilterCondition } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type LabeledFilterOption, useFilterContext } from '@/shell/dataviews/filterContext'
import { useFilterOptionGroups } from '@/shell/dataviews/useFilterOptionGroups'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { SmallText } from '@/ui/primitives/SmallText'
import { space } from '@/ui/theme/styles'
import { filterEditorsByType } from './editors/filterEditorsByType'
import { IconButtonBar } from './IconButtonBar'
import { useWorkingCopy } from './useWorkingCopy'

interface FilterItemRowProps {
  item: FilterCondition
  onChange: (condition: FilterCondition) => void
  onDelete: () => void
  showGroupAction: boolean
  /** Whether this or another condition waits for a second one to group with. */
  itemSelectedForGrouping?: 'this' | 'other'
  onSelectForGrouping: (condition: FilterCondition) => void
}

const groupButtonColors = { this: 'success', other: 'tertiary', none: 'muted' } as const

/** One condition of a filter: what it is about, and how its value is tested. */
export function FilterItemRow({
  item,
  onChange,
  onDelete,
  showGroupAction,
  itemSelectedForGrouping,
  onSelectForGrouping,
}: FilterItemRowProps) {
  const t = useBundleTranslator('filters.builder')
  const { copy, setCopy, report } = useWorkingCopy(item, onChange)
  const option = useOptionOf(item)
  useDeleteWithoutOption(!option, onDelete)
  if (!option) return null
  const ValueEditor = filterEditorsByType[option.type]

  function handleKeyDown({ key }: KeyboardEvent) {
    // this may send the form
    if (key === 'Enter') report()
  }

  return (
    <Row onBlur={report} onKeyDownCapture={handleKeyDown}>
      <Field>
        <IconGlyph icon={toIconName(option.icon)} color="muted" fixedWidth />
        <span>
          {option.groupLabel && <SmallText muted>{option.groupLabel}</SmallText>}
          {option.label}
        </span>
      </Field>
      <Value>{ValueEditor && <ValueEditor option={option} item={copy} onChange={setCopy} />}</Value>
      <IconButtonBar
        size="small"
        buttons={[
          showGroupAction && {
            icon: 'object-group',
            title: t(itemSelectedForGrouping === 'other' ? 'group-with-selected' : 'group'),
            variant: groupButtonColors[itemSelectedForGrouping ?? 'none'],
            'aria-pressed': itemSelectedForGrouping === 'this',
            onClick: () => onSelectForGrouping(copy),
          },
          { icon: 'trash', title: t('delete'), variant: 'danger', onClick: onDelete },
        ]}
      />
    </Row>
  )
}

/** With its texts; those of thousands of other options aren't asked for. */
function useOptionOf({ key, type }: FilterCondition): LabeledFilterOption | undefined {
  const offered = useFilterContext()?.filterOptions
  const own = useMemo(
    () => offered?.filter((option) => option.key === key && option.type === type),
    [offered, key, type],
  )
  return useFilterOptionGroups(own).filterOptions[0]
}

/** Takes a condition out of the filter when what it is about is no longer offered. */
function useDeleteWithoutOption(isWithout: boolean, onDelete: () => void) {
  const remove = useEffectEvent(onDelete)
  useEffect(() => {
    if (!isWithout) return
    const timer = setTimeout(() => remove(), 100)
    return () => clearTimeout(timer)
  }, [isWithout])
}

const Row = styled.div`
  display: grid;
  grid-template-columns: minmax(8rem, 12rem) minmax(0, 1fr) auto;
  align-items: center;
  gap: ${space(2, 3)};

  @container (max-width: 36rem) {
    grid-template-columns: minmax(0, 1fr) auto;
  }
`

const Field = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;
  overflow-wrap: anywhere;

  > span {
    display: flex;
    flex-direction: column;
    min-width: 0;
  }
`

const Value = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;

  @container (max-width: 36rem) {
    grid-row: 2;
    grid-column: 1 / -1;
  }
`
