/*
 * Shows the stored number in a plain read-only input until the real phone input has loaded, then
 * puts that one in its place. Both take the same attributes and the same control value within one
 * InputWrapper, so only the inner part is swapped. Changes reach the form only through the loaded
 * input.
 */
import styled from '@emotion/styled'
import { type ComponentProps, Suspense, useState } from 'react'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { readLetterScale } from '@/ui/layout/letterScale'
import { space, themeColor } from '@/ui/theme/styles'
import { InputWrapper } from '../InputWrapper'
import { type InputWrapperProps, splitInputProps } from '../inputWrapperProps'

const LoadedPhoneInput = createPieceOnDemand(() => import('./LoadedPhoneInput'))

type PhoneControlProps = FormControlProps<string | null>

interface PhoneInputProps
  extends PhoneControlProps,
    InputWrapperProps,
    Omit<ComponentProps<'input'>, keyof PhoneControlProps | keyof InputWrapperProps | 'ref'> {}

/** A phone number, stored in the international form: "+31612345678". */
export function PhoneInput(props: PhoneInputProps) {
  const [controlProps, wrapper, element] = splitInputProps(props)
  const control = useFormControl<string | null>(controlProps)
  // The order counts: a caller's attributes win over those of the control, while name and readOnly
  // are set last.
  const inputProps = {
    autoComplete: 'tel',
    ...control.inputAttributes,
    ...element,
    name: control.name,
    readOnly: wrapper.readOnly,
  }
  // in large letters the number needs the room
  const [hasRoom] = useState(() => readLetterScale() < 1.5)
  return (
    <InputWrapper icon={hasRoom ? 'phone' : undefined} {...wrapper}>
      <Suspense fallback={<input {...inputProps} type="tel" value={control.value ?? ''} readOnly />}>
        <PhoneBox>
          <LoadedPhoneInput {...inputProps} value={control.value} onChange={control.onChange} />
        </PhoneBox>
      </Suspense>
    </InputWrapper>
  )
}

/**
 * The library's stylesheet comes with the loaded piece, so it may land after these rules; the
 * tripled & makes the input's own rule outweigh it in either order.
 */
const PhoneBox = styled.div`
  --PhoneInputCountryFlag-borderWidth: 0;
  --PhoneInput-color--focus: ${themeColor('primary')};
  --PhoneInputCountrySelect-marginRight: ${space(1)};

  flex: 1 1 auto;
  min-width: 0;

  /* nor is there any beside the flag then */
  > .PhoneInput {
    flex-wrap: wrap;
  }

  .PhoneInputCountry {
    margin-right: ${space(2)};
  }

  &&& .PhoneInputInput {
    flex-basis: 7.5em;
    width: auto;
  }

  /* the list of countries opens with the colours of the page */
  option {
    background: ${themeColor('inputBackground')};
    color: ${themeColor('body')};
  }
`
