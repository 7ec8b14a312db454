import styled from '@emotion/styled'
import { compact } from '@/core/util/lists'
import { space } from '../../theme/styles'
import type { FieldErrors } from '../engine/form'
import { ValidationMessage } from './ValidationMessage'

/** All problems of a form, each with the label of its field. */
export function ValidationErrorList({ errors }: { errors: FieldErrors }) {
  return (
    <List>
      {compact(Object.values(errors).flat()).map((error, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same problem may come twice
        <li key={index}>
          {error.label && <strong>{error.label}: </strong>}
          <ValidationMessage error={error} />
        </li>
      ))}
    </List>
  )
}

const List = styled.ul`
  margin: 0;
  padding: ${space(0, 0, 0, 4)};
  list-style: square;
`
