import { hoverMedia } from '@/ui/layout/breakpoints'
import {
  borderLine,
  colorAlpha,
  contrastColor,
  radius,
  readableColor,
  solidColor,
  surfaceBackground,
  type Themed,
  themeColor,
} from '@/ui/theme/styles'
import { planningTransition } from '../../board/planningTransition'
import { availabilityBackground } from '../../grid/cellStyles'
import {
  rosterAvailabilityHeight,
  rosterCellGap,
  rosterCellPadding,
  rosterShiftHeight,
} from '../rows/cellHeight'

const solidChip = (name: string, color: 'primary' | 'success', { theme }: Themed) => `
  .shift.${name} {
    border-color: ${themeColor(color)({ theme })};
    background: ${solidColor(color)({ theme })};
    color: ${contrastColor(color)({ theme })};
  }
`

const lightChip = (name: string, color: 'primary' | 'muted', { theme }: Themed) => `
  .shift.${name} {
    background: ${colorAlpha(color, 0.1)({ theme })};
    color: ${readableColor(color, 0.2)({ theme })};
  }
`

const availabilityChip = (color: 'success' | 'danger', { theme }: Themed) => `
  .availability.${color} {
    background: ${availabilityBackground(color)({ theme })};
    color: ${readableColor(color, 0.2)({ theme })};
  }
`

/** The look of all cells, which are plain elements: hundreds come into view at once while one scrolls. */
export const rosterStyles = ({ theme }: Themed): string => `
  .cell {
    position: absolute;
    top: 0;
    height: 100%;
    display: flex;
    flex-direction: column;
    gap: ${rosterCellGap / 16}rem;
    padding: ${rosterCellPadding / 16}rem;
    border-top: ${borderLine({ theme })};
    ${planningTransition('left', 'width')}

    &.odd {
      background: ${surfaceBackground('OddItem')({ theme })};
    }
  }

  .shift {
    flex: none;
    height: ${rosterShiftHeight / 16}rem;
    padding: 0.3125rem 0.5rem;
    border: 1px solid transparent;
    border-radius: ${radius()({ theme })};
    font: inherit;
    font-size: 0.6875rem;
    line-height: 1.35;
    text-align: left;
    text-overflow: ellipsis;
    white-space: nowrap;
    overflow: hidden;
    cursor: pointer;

    &:focus-visible {
      outline: 2px solid ${themeColor('link')({ theme })};
      outline-offset: 1px;
    }
  }

  &.compact .shift {
    padding: 0.3125rem;
  }

  ${solidChip('booked', 'primary', { theme })}
  ${solidChip('open', 'success', { theme })}
  ${lightChip('concept', 'primary', { theme })}
  ${lightChip('outside', 'muted', { theme })}

  .shift.outside {
    border-color: ${themeColor('muted')({ theme })};
  }

  ${hoverMedia} {
    .shift.booked:hover {
      background: ${themeColor('primary', '800')({ theme })};
    }

    .shift.concept:hover {
      background: ${colorAlpha('primary', 0.2)({ theme })};
    }
  }

  .availability {
    flex: none;
    height: ${rosterAvailabilityHeight / 16}rem;
    padding: 0 5px;
    border-radius: ${radius()({ theme })};
    overflow: hidden;
    font-size: 0.625rem;
    line-height: ${rosterAvailabilityHeight / 16}rem;
    text-align: center;
    white-space: nowrap;
  }

  ${availabilityChip('success', { theme })}
  ${availabilityChip('danger', { theme })}
`
