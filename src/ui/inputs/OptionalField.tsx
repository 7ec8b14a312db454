import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ReactNode, useRef, useState } from 'react'
import { useFormControl } from '../forms/engine/useFormControl'
import { useFormReset } from '../forms/engine/useFormReset'
import { FieldLayout } from '../forms/FieldLayout'
import { FormField, type FormFieldProps, useFieldLabel } from '../forms/FormField'
import type { IconName } from '../icons/iconNames'
import { space } from '../theme/styles'
import { Toggle } from './choices/Toggle'
import { YesNoSelect, type YesNoSelectProps } from './choices/YesNoSelect'

interface OptionalFieldProps extends FormFieldProps {
  toggleLabel?: ReactNode
  toggleIcon?: IconName
  /** Above the yes or no that `booleanSelect` asks for. */
  selectLabel?: ReactNode
  /** Asks for yes or no in place of the switch. */
  booleanSelect?: YesNoSelectProps
  /** Stored when the field is switched on and has held nothing yet. */
  initialValue?: unknown
}

/** A field that is there only when it is switched on; switched off it holds null. */
export function OptionalField(props: OptionalFieldProps) {
  const { toggleLabel, toggleIcon, selectLabel, booleanSelect, initialValue, ...field } = props
  const control = useFormControl<unknown>({ name: field.name })
  const hasValue = control.value !== null && control.value !== undefined
  const [isSwitchedOn, setIsSwitchedOn] = useState(hasValue)
  // a form begins at its top, whatever is on in it
  const [takesFocus, setTakesFocus] = useState(false)
  // someone who empties the field is still busy with it
  const isOn = isSwitchedOn || hasValue
  /** Filled in before it was switched off. */
  const earlier = useRef<unknown>(undefined)
  useFormReset(() => {
    setIsSwitchedOn(hasValue)
    earlier.current = undefined
  })
  const fieldLabel = useFieldLabel(field)
  const switchLabel = toggleLabel ?? fieldLabel

  function handleSwitch(next: boolean | null) {
    const turnsOn = Boolean(next)
    if (turnsOn === isOn) return
    setIsSwitchedOn(turnsOn)
    setTakesFocus(turnsOn)
    if (!turnsOn) earlier.current = control.value
    const value = turnsOn ? (earlier.current ?? initialValue) : null
    if (value !== undefined) control.onChange(value)
  }

  return (
    <Column>
      {booleanSelect ? (
        <FieldLayout label={selectLabel}>
          <YesNoSelect {...booleanSelect} value={isOn} onChange={handleSwitch} />
        </FieldLayout>
      ) : (
        <Toggle label={switchLabel} labelIcon={toggleIcon} isChecked={isOn} onChange={handleSwitch} />
      )}
      {isOn && (
        <Revealed>
          <FormField
            autoFocus={takesFocus}
            {...field}
            hideLabel={field.hideLabel || !switchLabel || switchLabel === fieldLabel}
          />
        </Revealed>
      )}
    </Column>
  )
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
`

const appear = keyframes`
  from {
    opacity: 0;
    translate: 0 -3px;
  }
`

const Revealed = styled.div`
  margin-top: ${space(2)};
  animation: ${appear} 200ms;
`
