/*
 * Lists the data of the message's event as a tree of buttons that insert a data field into the
 * given editor. TemplateFieldTree draws one level and leaves each group to TemplateFieldGroup,
 * which renders a TemplateFieldTree again for its entries, with itself added to groups. An item
 * thus knows its whole path from the root, and builds the field's name and group text from it.
 */
import styled from '@emotion/styled'
import type { Editor } from '@tiptap/core'
import { snakeCase, sortBy } from 'es-toolkit'
import { useState } from 'react'
import { getAttributeTypeIcon } from '@/core/enums/attributes'
import { useI18n } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia, touchMedia } from '@/ui/layout/breakpoints'
import '@/ui/richText/insertCommands'
import { type DataField, useDataFieldAttributes } from '@/ui/richText/messageEvent'
import { fontSize, radius, readableColor, space, surfaceBackground, type Themed } from '@/ui/theme/styles'

/** An entry of the event's data, and how it is called. */
interface NamedField {
  field: DataField
  label: string
}

interface TemplateFieldTreeProps {
  /** Gets the chosen fields. */
  editor: Editor
  entries?: readonly DataField[]
  /** The groups around the entries, the outermost first. */
  groups?: readonly NamedField[]
}

/** The event's data: groups first, each by label. */
export function TemplateFieldTree({ editor, entries, groups = [] }: TemplateFieldTreeProps) {
  const { tt, attr } = useI18n()
  const { attributes } = useDataFieldAttributes()
  // The field's own translated label wins, then the translation of its name in snake case, then
  // the bare name. With || an empty label is skipped too.
  const named = (entries ?? attributes).map((field) => ({
    field,
    label: (field.label && tt(field.label)) || attr(snakeCase(field.name), { defaultValue: field.name }),
  }))
  // Number(false) is 0, so a group such as "Dienst" comes before a plain field such as "Adres",
  // which gets 1.
  const sorted = sortBy(named, [({ field }) => Number(field.type !== 'group'), 'label'])
  return (
    <Entries>
      {sorted.map((entry) =>
        entry.field.type === 'group' ? (
          <TemplateFieldGroup key={entry.field.name} editor={editor} group={entry} groups={groups} />
        ) : (
          <TemplateFieldItem key={entry.field.name} editor={editor} entry={entry} groups={groups} />
        ),
      )}
    </Entries>
  )
}

interface TemplateFieldGroupProps {
  editor: Editor
  group: NamedField
  groups: readonly NamedField[]
}

function TemplateFieldGroup({ editor, group, groups }: TemplateFieldGroupProps) {
  // Closing a group unmounts what is in it, so inner groups are open again when it is reopened.
  const [isOpen, setIsOpen] = useState(true)
  const entries = group.field.attributes ?? []
  // This has to stay below useState, as hooks must run on each render. Only direct entries count:
  // a group that holds nothing but an empty group still shows its header.
  if (!entries.length) return null
  return (
    <li>
      <GroupHeader type="button" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
        <IconGlyph icon={isOpen ? 'chevron-down' : 'chevron-right'} fixedWidth />
        {group.label}
      </GroupHeader>
      {isOpen && <TemplateFieldTree editor={editor} entries={entries} groups={[...groups, group]} />}
    </li>
  )
}

interface TemplateFieldItemProps {
  editor: Editor
  entry: NamedField
  groups: readonly NamedField[]
}

function TemplateFieldItem({ editor, entry: { field, label }, groups }: TemplateFieldItemProps) {
  const icon = getAttributeTypeIcon(field.type)

  function insert() {
    // A city in worker in shift becomes "shift.worker.city", with "Dienst > Kandidaat" as its
    // group.
    const fieldName = [...groups.map((group) => group.field.name), field.name].join('.')
    // At the top level the join gives an empty text, which is turned into undefined.
    const group = groups.map((group) => group.label).join(' > ') || undefined
    // The click took the focus to the button; focus() gives it back to the text.
    editor.chain().focus().insertDataField({ fieldName, label, icon, group }).run()
  }

  return (
    <li>
      <Item type="button" onClick={insert}>
        <IconGlyph icon={toIconName(icon ?? 'dot-circle')} color="muted" fixedWidth />
        {label}
      </Item>
    </li>
  )
}

/**
 * The doubled & matches a list within a list, so only nested levels are indented.
 */
const Entries = styled.ul`
  margin: 0;
  padding: 0;
  list-style: none;

  & & {
    padding-left: ${space(3)};
  }
`

/**
 * This returns a plain string, so each theme helper has to be called with the theme here.
 */
const lineStyle = ({ theme }: Themed) => `
  display: flex;
  align-items: center;
  gap: ${space(2)({ theme })};
  width: 100%;
  padding: ${space(1, 2)({ theme })};
  border-radius: ${radius()({ theme })};
  font-size: ${fontSize(2)({ theme })};
  text-align: left;
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      background: ${surfaceBackground()({ theme })};
    }
  }

  ${touchMedia} {
    min-height: 44px;
  }
`

const Item = styled.button(lineStyle)

const GroupHeader = styled.button`
  ${lineStyle}
  color: ${readableColor('secondary')};
`
