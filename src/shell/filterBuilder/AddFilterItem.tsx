/*
 * Offers the fields that a new condition can be about and reports each pick through onAdd, keeping
 * nothing itself. The options come from the filter context's groups, are sorted and turned into
 * select options whose value is a text of type and key. A pick comes back as that text and is
 * looked up again, so that the caller gets the whole option.
 */
import styled from '@emotion/styled'
import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { LabeledFilterOption } from '@/shell/dataviews/filterContext'
import { useFilterOptionGroups } from '@/shell/dataviews/useFilterOptionGroups'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { space, themeColor } from '@/ui/theme/styles'

/** Two options may share a key; with its type it is unique. */
const toChoice = ({ type, key }: LabeledFilterOption) => `${type} ${key}`

/**
 * The label is an element, so labelForSearch gives its words as plain text: group "Customer >
 * Address" with label "City" becomes "Customer > Address City".
 */
const toSelectOption = (option: LabeledFilterOption): SelectOption => ({
  value: toChoice(option),
  label: <FieldPath option={option} />,
  labelForSearch: option.groupLabel ? `${option.groupLabel} ${option.label}` : option.label,
})

/** Those of the record itself come before those of other records. */
const sortByGroup = (options: readonly LabeledFilterOption[]) =>
  sortBy(options, [({ groupLabel, label }) => `${groupLabel || '0000'}.${label}`])

/** The choice of the field that a new condition is about. */
export function AddFilterItem({ onAdd }: { onAdd: (option: LabeledFilterOption) => void }) {
  const t = useBundleTranslator('filters.add-item')
  const { filterOptions } = useFilterOptionGroups()
  // Sorting comes before mapping, because it reads groupLabel and label, which a select option no
  // longer has apart. Only options unfit for workers are left out; those with another unfitFor
  // stay.
  const options = useMemo(
    () => sortByGroup(filterOptions.filter(({ unfitFor }) => unfitFor !== 'workers')).map(toSelectOption),
    [filterOptions],
  )

  function handleChange(choice: string | null) {
    // A null choice equals no option's text, so nothing is added then.
    const option = filterOptions.find((each) => toChoice(each) === choice)
    if (option) onAdd(option)
  }

  return (
    <Select<string | null>
      icon="plus-circle"
      iconColor="primary"
      placeholder={t('placeholder')}
      options={options}
      value={null}
      onChange={handleChange}
    />
  )
}

/**
 * A group label of "A > B" gives two muted parts, each followed by an arrow, and then the field's
 * own icon and label. The part's text is its key, so parts within one path should differ.
 */
const FieldPath = ({ option: { groupLabel, icon, label } }: { option: LabeledFilterOption }) => (
  <Path>
    {groupLabel?.split(' > ').map((part) => (
      <Muted key={part}>
        <IconGlyph icon="table-layout" />
        {part}
        <IconGlyph icon="arrow-right" />
      </Muted>
    ))}
    <IconGlyph icon={toIconName(icon)} color="muted" fixedWidth />
    {label}
  </Path>
)

const Path = styled.span`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(0, 2)};
`

const Muted = styled.span`
  display: inline-flex;
  align-items: center;
  gap: ${space(2)};
  color: ${themeColor('muted')};
`
