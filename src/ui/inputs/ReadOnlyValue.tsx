import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { space } from '../theme/styles'
import { InputWrapper } from './InputWrapper'
import type { InputWrapperProps } from './inputWrapperProps'

interface ReadOnlyValueProps extends Omit<InputWrapperProps, 'readOnly'> {
  /** The value. */
  label?: ReactNode
}

/** A value that can't be changed here, in the look of an input. */
export const ReadOnlyValue = ({ label, ...wrapper }: ReadOnlyValueProps) => (
  <Faded>
    <InputWrapper {...wrapper} readOnly>
      <Value>
        {label}
        {/* an empty value is as high as any */}
        <br />
      </Value>
    </InputWrapper>
  </Faded>
)

const Faded = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-width: 0;
  opacity: 0.7;
`

const Value = styled.div`
  flex: 1 1 auto;
  min-width: 0;
  padding: ${space(2, 0)};
  line-height: 1.2;
  /* also in a table that keeps its cells on one line: the lock stands beside the value */
  white-space: normal;
  overflow-wrap: anywhere;
`
