import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia, touchMedia } from '../layout/breakpoints'
import { MetaList } from '../lists/MetaList'
import {
  colorAlpha,
  contrastColor,
  ownProps,
  radius,
  readableColor,
  space,
  themeColor,
  visibleColor,
} from '../theme/styles'
import type { Action } from './action'
import { useResolvedAction } from './resolveActionDisplay'
import { useAction } from './useAction'

interface ActionListItemProps extends Action {
  isActive?: boolean
}

/** A menu row. */
export function ActionListItem({ isActive = false, ...action }: ActionListItemProps) {
  const shown = useResolvedAction(action, undefined)
  const { eventHandlers, isExecuting } = useAction({ action })
  const { icon, rightIcon, label, meta = [], variant = 'primary' } = shown ?? {}
  return (
    <Row
      type="button"
      className={isActive ? 'active' : undefined}
      aria-current={isActive || undefined}
      aria-busy={isExecuting || undefined}
      disabled={shown?.isDisabled}
      variant={variant}
      {...eventHandlers}
    >
      <IconSquare className="mark">
        {isExecuting ? (
          <IconGlyph icon="circle-notch" spin />
        ) : typeof icon === 'string' ? (
          <IconGlyph icon={icon} />
        ) : (
          icon
        )}
      </IconSquare>
      <Texts>
        <span className="label">{label}</span>
        {meta.length > 0 && (
          <Meta>
            <MetaList items={meta} />
          </Meta>
        )}
      </Texts>
      {rightIcon && <IconGlyph icon={rightIcon} />}
    </Row>
  )
}

const IconSquare = styled.span`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2.2em;
  height: 2.2em;
  border-radius: ${radius()};
  font-size: 1.125em;
  color: ${readableColor('muted')};
`

const Texts = styled.span`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
`

const Meta = styled.span`
  font-size: 0.85em;
`

const Row = styled('button', ownProps())<{ variant: ThemeColorName }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  padding: ${space(0, 3, 0, 1)};
  border: none;
  border-radius: ${radius()};
  background: none;
  color: ${themeColor('body')};
  font: inherit;
  text-align: left;
  cursor: pointer;

  ${touchMedia} {
    min-height: 40px;
  }

  &:disabled {
    opacity: 0.4;
    cursor: not-allowed;
  }

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }

  ${hoverMedia} {
    &:hover:not(:disabled) {
      .label {
        text-decoration: underline;
      }

      .mark {
        color: ${themeColor('body')};
        background: ${colorAlpha('body', 0.125)};
      }
    }
  }

  &.active {
    color: ${readableColor('primary')};

    .mark {
      color: ${({ variant, theme }) => readableColor(variant)({ theme })};
      background: ${({ variant, theme }) => contrastColor(variant)({ theme })};
    }
  }
`
