import styled from '@emotion/styled'
import { useAtom } from 'jotai'
import { useState } from 'react'
import { templateDisplays } from '@/blocks/signing/templateDisplays'
import { useFieldBoxStyle } from '@/blocks/signing/useFieldBoxStyle'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { ContractParty, type FieldSize, SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { useContractTemplateEditor } from './editorContext'
import { type FieldBox, findSharedLines, getFieldBox } from './fieldGeometry'
import { ResizeHandles } from './ResizeHandles'
import { TemplateFieldToolbar } from './TemplateFieldToolbar'
import { TemplateFieldWindow } from './TemplateFieldWindow'
import { getFieldElementId, isTemplateFieldComplete, templateFieldSettings } from './templateFields'
import { useFieldShaping } from './useFieldShaping'

interface TemplateFieldBoxProps {
  field: SigningTemplateField
  scale: number
  page: FieldSize
  /** The other fields of the page. */
  others: readonly SigningTemplateField[]
}

/** A placed field: to be chosen, moved, resized, set and deleted. */
export function TemplateFieldBox({ field, scale, page, others }: TemplateFieldBoxProps) {
  const { fields, setFields, atoms, viewer } = useContractTemplateEditor()
  const [selectedKey, setSelectedKey] = useAtom(atoms.selectedFieldKey)
  const isSelected = selectedKey === field.key
  const [showsSettings, setShowsSettings] = useState(
    () => Boolean(templateFieldSettings[field.type]) && !isTemplateFieldComplete(field),
  )
  const typeLabel = useEnumLabel(SigningTemplateFieldType)(field.type)
  const partyLabel = useEnumLabel(ContractParty)(field.party)
  const Display = templateDisplays[field.type]

  const replace = (next: SigningTemplateField) =>
    setFields(fields.map((other) => (other.key === field.key ? next : other)))

  function remove() {
    setFields(fields.filter(({ key }) => key !== field.key))
    if (isSelected) setSelectedKey(null)
  }

  function handleDelete() {
    // the keyboard goes on from the pages
    viewer.current?.querySelector<HTMLElement>('[role="region"]')?.focus({ preventScroll: true })
    remove()
  }

  const otherBoxes = others.map(getFieldBox)
  const { shape, handlePress, handleKeyDown } = useFieldShaping({
    field,
    scale,
    page,
    others: otherBoxes,
    canResize: isSelected,
    onShape: (box) => replace({ ...field, ...box }),
  })
  const style = useFieldBoxStyle({ ...field, ...shape }, scale)
  useKeyboardShortcut('delete', handleDelete, { disabled: !isSelected || showsSettings })

  return (
    <>
      {shape && <SharedLines shape={shape} others={otherBoxes} scale={scale} />}
      <Box
        id={getFieldElementId(field.key)}
        isSelected={isSelected}
        scale={scale}
        style={{ ...style, zIndex: isSelected ? 10 : 8 }}
        onClick={(event) => event.stopPropagation()}
      >
        <Grab
          type="button"
          aria-label={`${field.label || typeLabel} ${partyLabel}`}
          aria-pressed={isSelected}
          onClick={() => setSelectedKey(isSelected ? null : field.key)}
          onPointerDown={(event) => handlePress(event)}
          onKeyDown={handleKeyDown}
        >
          <Display field={field} />
        </Grab>
        {isSelected && (
          <>
            <ResizeHandles scale={scale} onPress={handlePress} />
            <TemplateFieldToolbar
              box={shape ?? getFieldBox(field)}
              page={page}
              scale={scale}
              typeLabel={typeLabel}
              partyLabel={partyLabel}
              onEdit={templateFieldSettings[field.type] && (() => setShowsSettings(true))}
              onDelete={handleDelete}
            />
          </>
        )}
      </Box>
      {showsSettings && (
        <TemplateFieldWindow
          field={field}
          onComplete={(edited) => {
            replace(edited)
            setShowsSettings(false)
          }}
          onCancel={(wasComplete) => {
            if (!wasComplete) remove()
            setShowsSettings(false)
          }}
        />
      )}
    </>
  )
}

interface SharedLinesProps {
  shape: FieldBox
  others: readonly FieldBox[]
  scale: number
}

/** Shows with which other fields a moving one is in line. */
function SharedLines({ shape, others, scale }: SharedLinesProps) {
  const { x, y } = findSharedLines(shape, others)
  return (
    <>
      {x.map((line) => (
        <Line key={`x${line}`} style={{ left: line * scale, top: 0, bottom: 0, width: 1 }} />
      ))}
      {y.map((line) => (
        <Line key={`y${line}`} style={{ top: line * scale, left: 0, right: 0, height: 1 }} />
      ))}
    </>
  )
}

const Line = styled.div`
  position: absolute;
  z-index: 11;
  background: ${themeColor('attention')};
  pointer-events: none;
`

const Box = styled('div', ownProps('scale'))<{ isSelected: boolean; scale: number }>`
  /* the browser would drag a selected text in place of the field */
  user-select: none;

  &:hover,
  &:focus-within {
    outline: ${({ scale }) => 1 / scale}px solid ${themeColor('primary')};
  }

  ${({ isSelected, scale, theme }) =>
    isSelected && `&& { outline: ${2 / scale}px solid ${themeColor('primary')({ theme })}; }`}
`

const Grab = styled.button`
  display: block;
  width: 100%;
  height: 100%;
  padding: 0;
  border: none;
  background: none;
  font: inherit;
  text-align: left;
  cursor: grab;
  -webkit-touch-callout: none;
  touch-action: none;

  &:active {
    cursor: grabbing;
  }
`
