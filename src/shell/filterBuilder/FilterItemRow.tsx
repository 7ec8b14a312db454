import styled from '@emotion/styled'
import { useId, useMemo } from 'react'
import type { FilterCondition } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { findOptionOf, type LabeledFilterOption, useFilterContext } from '@/shell/dataviews/filterContext'
import { endsBeforeStart } from '@/shell/dataviews/filterEditors/range'
import { useSettledValue } from '@/shell/dataviews/filterEditors/useSettledValue'
import { useFilterOptionGroups } from '@/shell/dataviews/useFilterOptionGroups'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { findControl, focusCalmly, handsOnFocus } from '@/ui/overlays/focusable'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { space } from '@/ui/theme/styles'
import { filterEditorsByType } from './editors/filterEditorsByType'
import { IconButtonBar } from './IconButtonBar'
import { isAnswered } from './isAnswered'
import { GoneNotice, UnfitNotice } from './UnfitNotice'

interface FilterItemRowProps {
  item: FilterCondition
  onChange: (condition: FilterCondition) => void
  onDelete: () => void
  /** It needn't say yet what it asks for. */
  isCompletedLater?: boolean
  showGroupAction: boolean
  /** Whether this or another condition waits for a second one to group with. */
  itemSelectedForGrouping?: 'this' | 'other'
  onSelectForGrouping: (condition: FilterCondition) => void
  /** It was added just now: who did goes on here. */
  isNew?: boolean
}

/** Milliseconds of rest after which an edit counts, so that typing changes the filter once. */
const restTime = 250

/** No record has the blanks that come along when a text is pasted. */
const trimText = (condition: FilterCondition): FilterCondition =>
  typeof condition.value === 'string' ? { ...condition, value: condition.value.trim() } : condition

const groupButtonColors = { this: 'success', other: 'tertiary', none: 'muted' } as const

/** One condition of a filter: what it is about, and how its value is tested. */
export function FilterItemRow({
  item,
  onChange,
  onDelete,
  isCompletedLater,
  showGroupAction,
  itemSelectedForGrouping,
  onSelectForGrouping,
  isNew,
}: FilterItemRowProps) {
  const fieldId = useId()
  const { t, attr } = useI18n('filters.builder')
  const {
    value: copy,
    type: change,
    settle,
  } = useSettledValue({
    stored: item,
    toStored: trimText,
    store: (typed) => onChange(trimText(typed)),
    restTime,
  })
  const option = useOptionOf(item)
  const ValueEditor = option && filterEditorsByType[option.type]
  // no record passes it, or all do: a report would be empty, and a rule would count for nobody
  const isUnanswered = !isCompletedLater && !isAnswered(trimText(copy))
  const problem = isUnanswered ? 'unanswered' : endsBeforeStart(copy) && 'ends-before-start'
  useFieldProblem(useFieldName(), option && problem ? t(problem, { field: option.label }) : undefined)

  return (
    <Row role="group" aria-labelledby={fieldId} onBlur={settle}>
      <Field id={fieldId}>
        <IconGlyph icon={toIconName(option?.icon)} color="muted" fixedWidth />
        <span>
          {option?.groupLabel && <SmallText muted>{option.groupLabel}</SmallText>}
          {option ? option.label : attr(lastNameOf(item), { defaultValue: t('gone-field') })}
        </span>
      </Field>
      <Value ref={isNew ? focusControl : undefined}>
        {ValueEditor && <ValueEditor option={option} item={copy} onChange={change} />}
        {option ? <UnfitNotice option={option} item={copy} /> : <GoneNotice item={item} />}
      </Value>
      <IconButtonBar
        size="small"
        buttons={[
          showGroupAction && {
            icon: 'object-group',
            title: t(itemSelectedForGrouping === 'other' ? 'group-with-selected' : 'group'),
            variant: groupButtonColors[itemSelectedForGrouping ?? 'none'],
            'aria-pressed': itemSelectedForGrouping === 'this',
            onClick: () => onSelectForGrouping(trimText(copy)),
          },
          { ref: handsOnFocus, icon: 'trash', title: t('delete'), variant: 'danger', onClick: onDelete },
        ]}
      />
    </Row>
  )
}

/** Some conditions ask for nothing more: the focus stays where the next one is added. */
const focusControl = (value: HTMLElement | null) => {
  const control = value && findControl(value)
  if (!control) return
  focusCalmly(control)
  control.scrollIntoView?.({ block: 'nearest' })
}

const lastNameOf = ({ key }: FilterCondition) => key.slice(key.lastIndexOf('.') + 1)

/** With its texts; those of thousands of other options aren't asked for. */
function useOptionOf({ key, type }: FilterCondition): LabeledFilterOption | undefined {
  const offered = useFilterContext()?.filterOptions
  const own = useMemo(() => compact([findOptionOf(offered ?? [], { key, type })]), [offered, key, type])
  return useFilterOptionGroups(own).filterOptions[0]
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
