/*
 * Builds one string of CSS for the grid's cells, in which a colour is a class name next to the
 * class for the kind of content. The fixed rules give layout and shape, and a block of rules for
 * each colour is inserted between them. The helpers take a colour first and the theme later, and
 * the theme is passed down until each yields plain text. Under forced colours, border styles tell
 * the availabilities apart instead.
 */
import type { ColorShade, ThemeColorName } from '@/core/theme/themeInput'
import {
  borderLine,
  colorAlpha,
  contrastColor,
  radius,
  readableColor,
  solidColor,
  surfaceBackground,
  type Themed,
} from '@/ui/theme/styles'
import { planningTransition } from '../board/planningTransition'

/**
 * Extract keeps just the names that the theme also has. A name that the theme loses drops out of
 * this type, and the list below then stops compiling.
 */
export type CellColor = Extract<
  ThemeColorName,
  'success' | 'warning' | 'danger' | 'attention' | 'secondary' | 'muted'
>

/**
 * The same names as values, because a type can't be looped over at run time. A colour that is
 * added to the type but not here still compiles, yet its cells get no colour rules.
 */
const cellColors: readonly CellColor[] = ['success', 'warning', 'danger', 'attention', 'secondary', 'muted']

/** Between two shades of a colour, see-through. */
const gradient =
  (color: CellColor, opacity: number, from: ColorShade, to: ColorShade) =>
  ({ theme }: Themed) =>
    `linear-gradient(75deg, ${colorAlpha(color, opacity, from)({ theme })}, ${colorAlpha(color, opacity, to)({ theme })})`

/**
 * Dark mode halves the opacity, from 0.2 to 0.1. The result is a function of the theme, so it can
 * be placed in a styled template or, as below, called directly.
 */
export const availabilityBackground =
  (color: CellColor) =>
  ({ theme }: Themed) =>
    gradient(color, theme.isDarkMode ? 0.1 : 0.2, '300', '700')({ theme })

/**
 * The rules for one colour; the class names must match the colour names exactly. The transparent
 * marker has one class more in its selector than the plain marker, so it wins whatever the order
 * of the rules.
 */
const colorStyles = (color: CellColor, { theme }: Themed) => `
  .availability.${color} {
    background: ${availabilityBackground(color)({ theme })};
  }

  .marker.${color} {
    color: ${readableColor(color)({ theme })};
    background: ${gradient(color, 0.1, '100', '900')({ theme })};
  }

  .marker.${color}.transparent {
    color: color-mix(in srgb, ${readableColor(color)({ theme })} 50%, transparent);
    background: none;
  }

  .selected.${color} {
    color: ${contrastColor(color)({ theme })};
    background: linear-gradient(-15deg, ${solidColor(color, '300')({ theme })}, ${solidColor(color, '700')({ theme })});
  }

  /* red on green alone can't be seen */
  .selected.${color} .danger {
    border-radius: 50%;
    background: ${contrastColor(color)({ theme })};
  }
`

/**
 * The look of all cells. Hundreds come into view at once while the board scrolls, so they are plain
 * elements that the grid styles as a whole, without positions and opacities of their own: those make
 * browsers paint each by itself.
 */
export const cellStyles = ({ theme }: Themed): string => `
  .row {
    position: absolute;
    left: 0;
    display: flex;
    border-top: ${borderLine({ theme })};
    ${planningTransition('top', 'height')}
  }

  .cell {
    flex: none;
    padding: 4px;
    ${planningTransition('width')}

    &.odd {
      background: ${surfaceBackground('OddItem')({ theme })};
    }

    /* a press changes what shows: it must land on what stays, or some browsers don't give the grid the focus */
    > * {
      pointer-events: none;
    }
  }

  .availability,
  .marker,
  .selected {
    display: flex;
    flex-direction: column;
    align-items: center;
    justify-content: center;
    gap: 2px;
    height: 100%;
    border-radius: ${radius()({ theme })};
  }

  .selected {
    position: relative;
    font-size: 0.625rem;
    line-height: 1.2;
    white-space: nowrap;
    animation: planning-cell-enter 75ms ease-out;
  }

  .block {
    position: absolute;
    top: 2px;
    right: 2px;
    font-size: 0.5625rem;
  }

  ${cellColors.map((color) => colorStyles(color, { theme })).join('')}

  @keyframes planning-cell-enter {
    from {
      opacity: 0;
      transform: scale(0.7);
    }
  }

  .cursor {
    position: absolute;
    top: 0;
    left: 0;
    border-radius: ${radius('small')({ theme })};
    background: ${colorAlpha('primary', 0.1)({ theme })};
    outline: 2px solid transparent;
    outline-offset: -2px;
    pointer-events: none;
    transition: transform 70ms ease-out;
  }

  @media (forced-colors: active) {
    .availability {
      border: 2px solid;
    }

    .availability.warning {
      border-style: dashed;
    }

    .availability.danger {
      border-style: dotted;
    }
  }
`
