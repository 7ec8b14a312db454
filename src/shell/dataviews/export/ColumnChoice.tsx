/*
 * Shows a toggle for each given column and keeps the chosen positions as one array in the form
 * field around it. No state lives here: a toggle hands a whole new array to `onChange`.
 */
import styled from '@emotion/styled'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { space } from '@/ui/theme/styles'

interface ColumnChoiceProps {
  columns: readonly { position: number; header: string }[]
}

/** Which columns an export holds, by their positions; bound to the field around it. */
export function ColumnChoice({ columns }: ColumnChoiceProps) {
  const { value, onChange, groupAttributes } = useFormControl<number[]>({})
  // An unset field counts as nothing chosen. Ticking appends: 0 taken from [0, 1, 2] and ticked
  // again gives [1, 2, 0].
  const chosen = value ?? []
  return (
    <Columns role="group" {...groupAttributes}>
      {columns.map(({ position, header }) => (
        <Toggle
          key={position}
          label={<span>{header}</span>}
          isChecked={chosen.includes(position)}
          onChange={(isChosen) =>
            onChange(isChosen ? [...chosen, position] : chosen.filter((each) => each !== position))
          }
        />
      ))}
    </Columns>
  )
}

const Columns = styled.div`
  display: grid;
  grid-template-columns: repeat(auto-fill, minmax(12rem, 1fr));
  gap: ${space(2, 3)};
  padding: ${space(2, 0)};
`
