/*
 * Shows a colour in a read-only field with a swatch, and opens a panel under it in which the
 * colour is typed or picked. ColorInput holds the form value and whether the panel is open;
 * ColorPanel passes whole colours back through control.onChange and keeps unfinished text to
 * itself. Focus, click, arrow down and the chevron can open the panel, and open also makes this
 * field the current one of its popover group.
 */
import styled from '@emotion/styled'
import { type FocusEvent, type KeyboardEvent, useId, useState } from 'react'
import { HexColorPicker } from 'react-colorful'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { FieldNameProvider } from '@/ui/forms/engine/fieldName'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { ChevronButton } from '@/ui/inputs/ChevronButton'
import { InputWrapper } from '@/ui/inputs/InputWrapper'
import type { InputWrapperProps } from '@/ui/inputs/inputWrapperProps'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { AnchoredLayer } from '@/ui/overlays/AnchoredLayer'
import { usePopoverGroup } from '@/ui/overlays/PopoverGroup'
import { chroma } from '@/ui/theme/chroma'
import { borderLine, radius, shadow, space, themeColor } from '@/ui/theme/styles'

type ColorInputProps = FormControlProps<string> &
  Pick<InputWrapperProps, 'beginLabel' | 'beginLabelColor' | 'endLabel' | 'endLabelColor'>

/** A colour, "#ed2c8d": chosen in a picker under the field, or typed there. */
export function ColorInput({ name, value, onChange, transformValue, ...labels }: ColorInputProps) {
  const control = useFormControl<string>({ name, value, onChange, transformValue })
  // An empty text instead of null keeps the inputs below controlled.
  const color = control.value ?? ''
  // The element is kept in state, not in a ref, so that setting it renders again and the layer
  // receives its anchor.
  const [frame, setFrame] = useState<HTMLElement | null>(null)
  const [isOpen, setIsOpen] = useState(false)
  const { setCurrent } = usePopoverGroup()
  const panelId = useId()
  const findPanel = () => document.getElementById(panelId)

  function open() {
    setIsOpen(true)
    // The group gets this field's own setter, through which isOpen can be changed from outside the
    // component.
    setCurrent(setIsOpen)
  }

  function handleFocus({ relatedTarget }: FocusEvent) {
    // the panel gives the focus back when it closes
    if (!findPanel()?.contains(relatedTarget)) open()
  }

  // Keys handled here go no further, so Enter doesn't submit the form around the field and the
  // Escape that closes the panel doesn't reach what lies around it. Other keys, such as Tab, keep
  // their usual effect.
  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const input = event.currentTarget
    if (event.key === 'Enter') {
      setIsOpen(false)
      input.blur()
    } else if (event.key === 'ArrowDown') {
      // The first input in the panel is the text box for the code, so a second arrow down leads
      // from the field to typing.
      if (isOpen) findPanel()?.querySelector('input')?.focus()
      else open()
    } else if (event.key === 'Escape' && isOpen) {
      setIsOpen(false)
      input.blur()
    } else if (event.key === 'Escape') {
      // With the panel already closed, Escape is left to whatever surrounds the field. The text is
      // selected a moment later, provided the focus is still here by then.
      setTimeout(() => document.activeElement === input && input.select(), 50)
      return
    } else return
    event.preventDefault()
    event.stopPropagation()
  }

  function handleChevronClick() {
    if (isOpen) setIsOpen(false)
    else open()
  }

  return (
    <Field ref={setFrame}>
      <InputWrapper icon="palette" {...labels}>
        <Swatch style={{ background: color }} />
        <ColorText
          {...control.inputAttributes}
          readOnly
          role="combobox"
          aria-haspopup="dialog"
          aria-expanded={isOpen}
          aria-controls={isOpen ? panelId : undefined}
          name={control.name}
          value={color}
          onFocus={handleFocus}
          onClick={open}
          onKeyDown={handleKeyDown}
        />
        <ChevronButton onMouseDown={(event) => event.preventDefault()} onClick={handleChevronClick} />
      </InputWrapper>
      <AnchoredLayer
        isOpen={isOpen}
        anchor={frame}
        onClose={() => setIsOpen(false)}
        placement="bottom-start"
        fallbackPlacements={aboveOnly}
        anchorOffset={4}
        id={panelId}
      >
        {/* the field around the input isn't that of the controls in here */}
        <FieldNameProvider>
          <ColorPanel color={color} onChange={control.onChange} />
        </FieldNameProvider>
      </AnchoredLayer>
    </Field>
  )
}

/**
 * Kept outside the component so that each render passes the same array.
 */
const aboveOnly = ['top-start'] as const

interface ColorPanelProps {
  color: string
  onChange: (color: string) => void
}

/** "#" and six digits. */
const colorLength = 7

function ColorPanel({ color, onChange }: ColorPanelProps) {
  const t = useBundleTranslator('settings.theme-colors-editor')
  // Undefined means that the box shows the real colour; a text, even an empty one, is unfinished
  // typing shown in its place.
  const [typed, setTyped] = useState<string>()

  function handleType(text: string | null) {
    // The length is checked as well because "#ed2" is a valid short colour, and would otherwise be
    // taken while someone is on the way to "#ed2c8d".
    const isColor = text?.length === colorLength && chroma.valid(text)
    if (isColor) onChange(chroma(text).hex('rgb'))
    // A whole colour ends the draft, so the box shows the stored form: "#ED2C8D" becomes
    // "#ed2c8d". Emptying the box doesn't clear the colour, since onChange isn't called, and
    // leaving it brings the old code back.
    setTyped(isColor ? undefined : (text ?? ''))
  }

  return (
    <Panel>
      <FieldLayout label={t('color')}>
        <TextInput
          maxLength={colorLength}
          autoComplete="off"
          spellCheck={false}
          value={typed ?? color}
          onChange={handleType}
          onBlur={() => setTyped(undefined)}
        />
      </FieldLayout>
      <HexColorPicker color={color} onChange={onChange} />
    </Panel>
  )
}

const Field = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-width: 0;
`

const Swatch = styled.span`
  width: 20px;
  height: 1rem;
  border: ${borderLine};
  border-radius: ${radius('small')};
`

/** It can't be typed in, but it does open. */
const ColorText = styled.input`
  &&&&:read-only {
    opacity: 1;
    cursor: pointer;
  }
`

/**
 * The picker has a fixed width by default; the rule at the end makes it as wide as the panel.
 */
const Panel = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  padding: ${space(2)};
  border: ${borderLine};
  border-radius: ${radius()};
  background: ${themeColor('windowBackground')};
  color: ${themeColor('body')};
  box-shadow: ${shadow()};

  .react-colorful {
    width: 100%;
  }
`
