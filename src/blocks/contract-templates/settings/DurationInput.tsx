import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { parseDuration, writeDuration } from '@/domain/contracts/duration'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { fontSize, ownProps, readableColor, space } from '@/ui/theme/styles'

const units = ['years', 'months', 'weeks', 'days'] as const

/** A length of time, as an ISO 8601 duration. */
export function DurationInput(props: FormControlProps<string>) {
  const { word } = useI18n()
  const { value, onChange, groupAttributes } = useFormControl<string>(props)
  const duration = parseDuration(value ?? '')

  function change(unit: (typeof units)[number], count: number | null) {
    const next = writeDuration({ ...duration, [unit]: count ?? 0 })
    if (next !== null) onChange(next)
  }

  return (
    <Row role="group" {...groupAttributes}>
      {units.map((unit) => {
        const count = duration?.[unit] ?? 0
        const label = word(unit)
        return (
          <Unit key={unit} isZero={count === 0}>
            <NumberInput
              transparent
              min={0}
              max={5000}
              precision={0}
              aria-label={label}
              value={count}
              onChange={(next) => change(unit, next)}
            />
            <small aria-hidden>{label}</small>
          </Unit>
        )
      })}
    </Row>
  )
}

const Row = styled.div`
  flex: 1 1 auto;
  display: flex;
  gap: ${space(2)};
`

const Unit = styled('label', ownProps())<{ isZero: boolean }>`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  align-items: center;
  min-width: 0;
  color: ${({ isZero, theme }) => (isZero ? readableColor('muted')({ theme }) : 'inherit')};

  &:focus-within {
    color: inherit;
  }

  input {
    text-align: center;
  }

  small {
    font-size: ${fontSize(1)};
  }
`
