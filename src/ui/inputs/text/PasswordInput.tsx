import styled from '@emotion/styled'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { space } from '@/ui/theme/styles'
import { splitInputProps } from '../inputWrapperProps'
import { PasswordStrength } from './PasswordStrength'
import { TextInput, type TextInputProps } from './TextInput'

interface PasswordInputProps extends Omit<TextInputProps, 'type' | 'nullable'> {
  /** Shorter passwords are said to be too short. */
  minLength?: number
  hideStrengthBar?: boolean
}

/** A password, with how strong it is. */
export function PasswordInput({ minLength = 6, hideStrengthBar = false, ...props }: PasswordInputProps) {
  const [controlProps, wrapper, element] = splitInputProps(props)
  const control = useFormControl<string | null>(controlProps)
  return (
    <Column>
      <TextInput
        // a meter is for a new password, which the browser may then think of and remember
        autoComplete={hideStrengthBar ? 'current-password' : 'new-password'}
        {...control.inputAttributes}
        {...wrapper}
        {...element}
        type="password"
        name={control.name}
        value={control.value ?? ''}
        onChange={control.onChange}
      />
      {!hideStrengthBar && <PasswordStrength password={control.value ?? ''} minLength={minLength} />}
    </Column>
  )
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  width: 100%;
  min-width: 0;
`
