/*
 * Draws a fixed SVG word mark from two overlapping circles and three stroked paths. The accent
 * comes from the theme, the other two colours from `darkMode` alone. Further SVG attributes are
 * spread last, so a caller can replace `viewBox` or `role`.
 */
import type { SVGAttributes } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { useThemeContext } from '../theme/context'

interface DovraniaLogoProps extends Omit<SVGAttributes<SVGSVGElement>, 'color'> {
  /** The accent: the right circle and the second half of the name. */
  color?: ThemeColorName
  darkMode?: boolean
}

/** The product's word mark; it fills the room it is given. */
export function DovraniaLogo({ color = 'primary', darkMode, ...props }: DovraniaLogoProps) {
  const { theme } = useThemeContext()
  const accent = theme.colors[color].base
  // `contrast` draws the initials on the left circle, which is filled with `letters`, so the two
  // must stay opposites.
  const [letters, contrast] = darkMode ? ['#fff', '#111'] : ['#111', '#fff']
  return (
    <svg viewBox="0 0 324.16 57.15" role="img" {...props}>
      <title>Dovrania DovraniaLogo</title>
      <circle cx="45.026" cy="28.573" r="28.573" fill={accent} />
      <circle cx="28.573" cy="28.573" r="28.573" fill={letters} />
      <g fill="none" strokeLinecap="round" strokeLinejoin="round">
        <path stroke={contrast} strokeWidth="3.6" d={initials} />
        <g strokeWidth="7.4">
          <path stroke={letters} d={firstHalf} />
          <path stroke={accent} d={secondHalf} />
        </g>
      </g>
    </svg>
  )
}

const initials = 'M15.5 20.5v16H20a8 8 0 0 0 0-16zM32.5 36.5l6.2-16 6.2 16M34.6 31.5h8.2'

/**
 * An arc that ends where it starts draws nothing, so round letters stop .01 beside their start and
 * `z` closes them.
 */
const firstHalf = [
  'M93.5 11.2v35h7a17.5 17.5 0 0 0 0-35z',
  'M141 21.7a12.25 12.25 0 1 0 .01 0z',
  'M162.2 21.7l9 24.5 9-24.5',
  'M190.4 46.2V21.7M190.4 29.9a8.2 8.2 0 0 1 8.2-8.2',
].join('')

/**
 * The last stem at 320.45 plus half the 7.4 stroke gives 324.15, just inside the viewBox.
 */
const secondHalf = [
  'M224 21.7a12.25 12.25 0 1 0 .01 0zM236.25 21.7v24.5',
  'M248.7 46.2V21.7M248.7 33a11.2 11.2 0 0 1 22.4 0v13.2',
  'M283.7 46.2V21.7M283.7 11.2v.01',
  'M308.2 21.7a12.25 12.25 0 1 0 .01 0zM320.45 21.7v24.5',
].join('')
