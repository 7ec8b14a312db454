import styled from '@emotion/styled'
import { compact, toArray } from '@/core/util/lists'
import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { longWordStyle } from '@/ui/theme/styles'
import type { TableCellProps } from '../columns'

/** The keys of an enum as icons, with their titles unless the column is compact. */
export function EnumCell({ column, value }: Pick<TableCellProps<never>, 'column' | 'value'>) {
  const keys = compact(toArray(value)).map(String)
  if (!column.enum || !keys.length) return <EmptyValue />
  const enumeration = column.enum
  return (
    <Values wrap gap={[1, 3]}>
      {keys.map((key) =>
        column.compact ? (
          <EnumIcon key={key} enumeration={enumeration} value={key} size="lg" />
        ) : (
          <EnumValueLabel key={key} enumeration={enumeration} value={key} />
        ),
      )}
    </Values>
  )
}

/** The cell would cut a long word, as German has many. */
const Values = styled(Flex)`
  ${longWordStyle}
`
