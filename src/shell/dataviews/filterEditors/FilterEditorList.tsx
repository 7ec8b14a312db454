/*
 * Renders the editors of a page's fields in their groups and writes what they ask into the filter
 * of the context around them. Fields that are filtered on but have no option come first, as a
 * notice with a button to remove them. No state is held here: each handler derives a new query
 * from the filter of the current render and passes it to `setFilter`.
 */
import styled from '@emotion/styled'
import type { FilterCondition } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { fontFamily, fontSize, radius, readableColor, space, surfaceBackground } from '@/ui/theme/styles'
import { useDataContext } from '../dataContext'
import { type FilterOptionGroup, useFilterContext } from '../filterContext'
import { findCondition, listConditions, listUnknownKeys, removeEntries, replaceCondition } from './conditions'
import { FilterEditorPanel, findEditor } from './FilterEditorPanel'

/** Edits the filter of the records around it, field by field. */
export function FilterEditorList() {
  // Outside a filter context the list still renders, without a filter, and changes go nowhere.
  const { filter, setFilter } = useFilterContext() ?? {}
  const { filterOptions = [], filterOptionGroups = [] } = useDataContext() ?? {}
  // The key comes along apart from the condition, because a cleared field has no condition to read
  // it from.
  const handleChange = (condition: FilterCondition | undefined, key: string) =>
    setFilter?.(replaceCondition(filter, key, condition))

  function handleRemove(key: string) {
    // A key can occur in several conditions but gets one notice, so its button takes out all that
    // are listed. `removeEntries` compares by identity, which works as both go through the same
    // filter.
    const conditions = listConditions(filter).filter((condition) => condition.key === key)
    setFilter?.(removeEntries(filter, conditions))
  }

  return (
    <Groups>
      {listUnknownKeys(filter, filterOptions).map((key) => (
        <GoneField key={key} path={key} onRemove={() => handleRemove(key)} />
      ))}
      {filterOptionGroups.map((group) => (
        <Group key={group.key}>
          <GroupLabel group={group} />
          {group.options.map((option) => (
            <FilterEditorPanel
              key={`${group.key}:${option.key}`}
              filterOption={option}
              value={findCondition(filter, option.key)}
              onChange={handleChange}
            />
          ))}
        </Group>
      ))}
    </Groups>
  )
}

/**
 * Options without an editor render nothing, so a group of just those gets no heading.
 */
const GroupLabel = ({ group: { label, options } }: { group: FilterOptionGroup }) =>
  label && options.some(findEditor) ? <GroupHeading>{label}</GroupHeading> : null

/** It still decides what is shown, and there is no other place to take it away. */
function GoneField({ path, onRemove }: { path: string; onRemove: () => void }) {
  const { t, attr } = useI18n('components.filters')
  // The name is looked up by the last part of the path: `b` for `a.b`. Without a dot `lastIndexOf`
  // gives -1, so the slice starts at 0 and keeps the whole key.
  const field = attr(path.slice(path.lastIndexOf('.') + 1), { defaultValue: path })
  return (
    <Notice role="status">
      <IconGlyph icon="exclamation-triangle" color="attention" />
      <span>{t('gone', { field })}</span>
      <IconButton icon="trash" size="small" muted aria-label={t('remove', { field })} onClick={onRemove} />
    </Notice>
  )
}

const Groups = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  padding: ${space(0, 3, 3)};
`

const Group = styled.div`
  display: flex;
  flex-direction: column;
`

const GroupHeading = styled(LevelledHeading)`
  margin: ${space(1, 0)};
  font-family: ${fontFamily('heading')};
  font-size: ${fontSize(1)};
  text-transform: uppercase;
  color: ${readableColor('muted')};
`

const Notice = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  font-size: ${fontSize(1)};

  > :nth-of-type(2) {
    flex: 1 1 auto;
  }
`
