/*
 * Picks how one value is drawn from its data type: enumeration values become labels, an untyped
 * value goes to `CellValue`, and the rest use what `valueKinds` holds.
 */
import { isEnumDefinition } from '@/core/enums/registry'
import { compact, toArray } from '@/core/util/lists'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { CellValue } from '../table/CellValue'
import { valueKinds } from '../valueKinds'
import type { AttributeDataType } from './attribute'

interface CardValueProps {
  value: unknown
  dataType: AttributeDataType | undefined
}

/** The value of an attribute as a card shows it. */
export function CardValue({ value, dataType }: CardValueProps) {
  if (isEnumDefinition(dataType)) {
    return (
      <Flex wrap gap={[0, 2]}>
        {compact(toArray(value)).map((key) => (
          <EnumValueLabel key={String(key)} enumeration={dataType} value={String(key)} />
        ))}
      </Flex>
    )
  }
  // Has to come before the lookup, which would have no entry to destructure without a type.
  if (!dataType) return <CellValue value={value} />
  // A kind without a `card` falls back to its `cell`; the capital in `Look` makes JSX render it as
  // a component, not as an HTML tag.
  const { cell, card: Look = cell } = valueKinds[dataType]
  return <Look value={value} />
}
