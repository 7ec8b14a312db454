/*
 * Edits one level of a filter and draws itself again for each group in it. Every edit is a
 * function from the level's current keyed entries to new ones, given to changeEntries. A group's
 * onChange replaces its entry in the level above, so a change deep down travels up level by level.
 * Which entry is marked for grouping, and which was just added, is state of each level apart, so
 * conditions are grouped only with neighbours of their own level.
 */
import styled from '@emotion/styled'
import { Fragment, useState } from 'react'
import { defaultFilterCondition } from '@/core/filter/definitions'
import { type FilterCondition, type FilterEntry, type FilterQuery, isNestedQuery } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { LabeledFilterOption } from '@/shell/dataviews/filterContext'
import { IconButton } from '@/ui/buttons/IconButton'
import { radius, space, subtleBorder, surfaceBackground } from '@/ui/theme/styles'
import { AddFilterItem } from './AddFilterItem'
import { FilterItemRow } from './FilterItemRow'
import { groupEntries, moveIntoGroup, replaceEntry, ungroupEntry, withKeys } from './filterLevel'
import { GroupIntoButton } from './GroupIntoButton'
import { LogicDivider } from './LogicDivider'
import { useFilterLevel } from './useFilterLevel'

interface FilterQueryEditorProps {
  value: FilterQuery
  onChange: (value: FilterQuery) => void
  /** A condition needn't say yet what it asks for. */
  isCompletedLater?: boolean
  /** Puts the group's entries, or the given ones, in its place. */
  onDisbandGroup?: (group: FilterQuery, entries?: readonly FilterEntry[]) => void
  /** 0 at the root. */
  nestLevel?: number
  /** A condition beside this group is marked, and can be moved into it. */
  isSelectingForGrouping?: boolean
  onSelectGroupForGrouping?: (group: FilterQuery) => void
}

/** The conditions of a filter, joined by one logic; each group among them is an editor again. */
export function FilterQueryEditor(props: FilterQueryEditorProps) {
  const { value, onChange, isCompletedLater, onDisbandGroup, nestLevel = 0 } = props
  const t = useBundleTranslator('filters.builder')
  // Only a nested level can be disbanded, with the entries that are left put in its place one
  // level up. The root has no level above it and passes undefined.
  const { entries, changeEntries, toggleLogic } = useFilterLevel({
    value,
    onChange,
    onDisband: nestLevel ? (left) => onDisbandGroup?.(value, left) : undefined,
  })
  // With three entries, grouping two leaves the group and one other. With only two, the level
  // would hold nothing but the new group.
  const canGroup = entries.length > 2
  const [markedKey, setMarkedKey] = useState<string>()
  // Only the row with this key gets isNew, which moves the focus to its control.
  const [newKey, setNewKey] = useState<string>()
  // Looked up anew at each render, so a key whose entry has gone, or a level that shrank to two
  // entries, counts as no mark.
  const marked = canGroup ? entries.find(({ key }) => key === markedKey) : undefined

  // The first press marks a row, a press on the same row unmarks it, and a press on another groups
  // the two. With a marked, pressing c clears the mark and groups a with c. The condition comes
  // along because the row's copy can be ahead of what is stored while an edit settles.
  function handleSelectForGrouping(key: string, condition: FilterCondition) {
    setMarkedKey(marked ? undefined : key)
    if (marked && marked.key !== key) {
      changeEntries((current) => groupEntries(current, marked.key, { key, condition }))
    }
  }

  function handleAdd(option: LabeledFilterOption) {
    // The key is made before the entries change, so that setNewKey and the new entry share it.
    const added = withKeys([defaultFilterCondition(option)])
    setNewKey(added[0]?.key)
    changeEntries((current) => [...current, ...added])
  }

  // Clearing the mark first does no harm: marked is a constant of this render and still holds the
  // entry to move.
  function handleMoveIntoGroup(groupKey: string) {
    setMarkedKey(undefined)
    if (marked) changeEntries((current) => moveIntoGroup(current, marked.key, groupKey))
  }

  // Callbacks name entries by key, not by index, so they still hit the right one after others are
  // added or removed. When a group is disbanded without a list of entries, as its ungroup button
  // does, all of group.q takes its place. A missing logic is shown as And.
  const level = (
    <Entries>
      {entries.map(({ key, entry }, index) => (
        <Fragment key={key}>
          {index > 0 && <LogicDivider logic={value.logic ?? 'And'} onClick={toggleLogic} />}
          {isNestedQuery(entry) ? (
            <FilterQueryEditor
              value={entry}
              onChange={(group) => changeEntries((current) => replaceEntry(current, key, group))}
              onDisbandGroup={(group, left = group.q) =>
                changeEntries((current) => ungroupEntry(current, key, left))
              }
              isCompletedLater={isCompletedLater}
              nestLevel={nestLevel + 1}
              isSelectingForGrouping={Boolean(marked)}
              onSelectGroupForGrouping={() => handleMoveIntoGroup(key)}
            />
          ) : (
            <FilterItemRow
              item={entry}
              onChange={(condition) => changeEntries((current) => replaceEntry(current, key, condition))}
              onDelete={() => changeEntries((current) => current.filter((each) => each.key !== key))}
              isCompletedLater={isCompletedLater}
              showGroupAction={canGroup}
              itemSelectedForGrouping={marked && (marked.key === key ? 'this' : 'other')}
              onSelectForGrouping={(condition) => handleSelectForGrouping(key, condition)}
              isNew={key === newKey}
            />
          )}
        </Fragment>
      ))}
      <AddFilterItem onAdd={handleAdd} />
    </Entries>
  )
  // The root is no group: it has nothing to ungroup or to be moved into, so it goes without the
  // frame.
  if (!nestLevel) return level
  return (
    <Group role="group" aria-label={t('sub-group')}>
      <IconButton
        size="small"
        variant="muted"
        icon="object-ungroup"
        title={t('ungroup')}
        onClick={() => onDisbandGroup?.(value)}
      />
      {level}
      {props.isSelectingForGrouping && (
        <GroupIntoButton onClick={() => props.onSelectGroupForGrouping?.(value)} />
      )}
    </Group>
  )
}

/**
 * As a container it is what the rows' 36rem queries measure, so rows in a narrow nested group fold
 * by the width of their own level, not of the screen.
 */
const Entries = styled.div`
  container-type: inline-size;
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`

const Group = styled.div`
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};
  padding: ${space(2)};
  border: ${subtleBorder};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`
