import styled from '@emotion/styled'
import type { FilterQuery } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { hoverMedia, touchMedia } from '@/ui/layout/breakpoints'
import { colorAlpha, fontSize, fontWeight, ownProps, radius, readableColor, space } from '@/ui/theme/styles'

type Logic = NonNullable<FilterQuery['logic']>

const logicColors = { And: 'tertiary', Or: 'secondary' } as const

/** How the conditions above and below go together; a press changes it for the whole level. */
export function LogicDivider({ logic, onClick }: { logic: Logic; onClick: () => void }) {
  const t = useBundleTranslator('filters')
  return (
    <Line type="button" logic={logic} onClick={onClick}>
      {t(`logic.${logic}`)}
    </Line>
  )
}

const Line = styled('button', ownProps())<{ logic: Logic }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  padding: ${space(1, 0)};
  border-radius: ${radius()};
  color: ${({ logic, theme }) => readableColor(logicColors[logic])({ theme })};
  font-size: ${fontSize(0)};
  font-weight: ${fontWeight('bold')};
  letter-spacing: 0.05em;
  text-transform: uppercase;
  cursor: pointer;

  &::before,
  &::after {
    content: '';
    flex: 1 1 0;
    border-top: 1px solid currentColor;
    opacity: 0.25;
  }

  ${touchMedia} {
    min-height: 44px;
  }

  ${hoverMedia} {
    &:hover {
      background: ${({ logic, theme }) => colorAlpha(logicColors[logic], 0.1)({ theme })};
    }
  }
`
