import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { isAttributeGroup } from '@/domain/attributes/definitions'
import type { AttributeDefinition, AttributeEntry, AttributeGroup } from '@/domain/records/attributes'
import { Button } from '@/ui/buttons/Button'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { controlHeight } from '@/ui/inputs/InputWrapper'
import { TranslatableInput } from '@/ui/inputs/translations/TranslatableInput'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ownProps, radius, readableColor, space, themeColor } from '@/ui/theme/styles'
import { AttributeDefinitionForm } from './AttributeDefinitionForm'
import { AttributeRow } from './AttributeRow'
import { AttributeRowContent } from './AttributeRowContent'
import { useAttributeDeletion } from './attributeDeletion'
import { useEmptyGroupTarget } from './dragTargets'
import { useAttributeEditingContext } from './useAttributeEditing'

interface AttributeListProps {
  entries: readonly AttributeEntry[]
  /** None for the top level, the only one that takes new groups. */
  groupName?: string
  depth?: number
  /** A group around it is being dragged. */
  isDragged?: boolean
}

/** The attributes and groups of one level, with buttons to add more. */
export function AttributeList({ entries, groupName, depth = 1, isDragged = false }: AttributeListProps) {
  const { t } = useI18n('settings.attributes')
  const { addField, addGroup } = useAttributeEditingContext()
  return (
    <Flex vertical gap={2}>
      {entries.length > 0 ? (
        <Rows>
          {entries.map((entry) => (
            <AttributeRow key={entry.name} entry={entry} depth={depth} isDragged={isDragged}>
              {(isRowDragged) =>
                isAttributeGroup(entry) ? (
                  <AttributeGroupEditor group={entry} depth={depth + 1} isDragged={isRowDragged} />
                ) : (
                  <AttributeEditor definition={entry} />
                )
              }
            </AttributeRow>
          ))}
        </Rows>
      ) : (
        <AttributeEmptyListDropZone groupName={groupName} depth={depth} isDragged={isDragged} />
      )}
      <Flex wrap gap={2}>
        <Button plain size="small" icon="plus" label={t('add-field')} onClick={() => addField(groupName)} />
        {!groupName && (
          <Button
            plain
            size="small"
            variant="secondary"
            icon="object-group"
            label={t('add-group')}
            onClick={addGroup}
          />
        )}
      </Flex>
    </Flex>
  )
}

function AttributeEmptyListDropZone({
  groupName,
  ...target
}: Required<Pick<AttributeListProps, 'depth' | 'isDragged'>> & { groupName?: string }) {
  const { t } = useI18n('settings.attributes')
  const { addField } = useAttributeEditingContext()
  const { ref, isDropTarget } = useEmptyGroupTarget(groupName, target)
  return (
    <EmptyList ref={ref} type="button" isTarget={isDropTarget} onClick={() => addField(groupName)}>
      {t('empty-group-placeholder')}
    </EmptyList>
  )
}

interface AttributeGroupEditorProps extends Required<Pick<AttributeListProps, 'depth' | 'isDragged'>> {
  group: AttributeGroup
}

function AttributeGroupEditor({ group, ...list }: AttributeGroupEditorProps) {
  const { t, tt } = useI18n('settings.attributes')
  const { change } = useAttributeEditingContext()
  return (
    <Flex vertical gap={1}>
      <GroupLine>
        <GroupIcon>
          <IconGlyph icon="object-group" color="primary" />
        </GroupIcon>
        <TranslatableInput
          transparent
          // one that has its name already leaves the focus where it is
          autoFocus={!tt(group.label)}
          aria-label={t('group.placeholder')}
          placeholder={t('group.placeholder')}
          value={group.label}
          onChange={(label) => change({ ...group, label })}
        />
        <DeleteButton entry={group} />
      </GroupLine>
      <AttributeList entries={group.attributes ?? []} groupName={group.name} {...list} />
    </Flex>
  )
}

function AttributeEditor({ definition }: { definition: AttributeDefinition }) {
  const { tt, word } = useI18n()
  const { isOpen, open, confirm, cancel, change, lacksLabel } = useAttributeEditingContext()
  const { name } = definition
  if (isOpen(name)) {
    return (
      <AttributeDefinitionForm
        definition={definition}
        lacksLabel={lacksLabel(name)}
        onChange={change}
        onConfirm={() => confirm(name)}
        onCancel={() => cancel(name)}
      />
    )
  }
  const label = tt(definition.label)
  return (
    <Line>
      <AttributeRowContent definition={definition} />
      <Flex>
        <IconButton
          size="small"
          variant="primary"
          icon="pencil"
          title={labelled(word('edit'), label)}
          onClick={() => open(definition)}
        />
        <DeleteButton entry={definition} />
      </Flex>
    </Line>
  )
}

function DeleteButton({ entry }: { entry: AttributeEntry }) {
  const { tt, word } = useI18n()
  const { remove } = useAttributeEditingContext()
  const confirm = useAttributeDeletion()
  return (
    <IconButton
      size="small"
      variant="danger"
      icon="trash"
      title={labelled(word('delete'), tt(entry.label))}
      onClick={async () => {
        if (await confirm(entry)) remove(entry.name)
      }}
    />
  )
}

const Rows = styled.ol`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  margin: 0;
  padding: 0;
  list-style: none;
`

const Line = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-height: 2rem;
`

/** Of several languages the first has the icon and the button beside it. */
const GroupLine = styled(Line)`
  align-items: flex-start;
`

const GroupIcon = styled.span`
  display: flex;
  align-items: center;
  height: ${controlHeight.desk}px;
`

const EmptyList = styled('button', ownProps())<{ isTarget: boolean }>`
  padding: ${space(3)};
  border: 1px dashed ${themeColor('inputBorder')};
  border-radius: ${radius()};
  background: none;
  font: inherit;
  color: ${readableColor('muted')};
  cursor: pointer;
  ${({ isTarget, theme }) =>
    isTarget &&
    `border-color: ${themeColor('primary')({ theme })}; color: ${readableColor('primary')({ theme })};`}
`
