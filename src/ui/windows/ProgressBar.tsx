import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import { useEffect, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ownProps, surfaceBackground, themeColor } from '../theme/styles'
import { firstProgress, growProgress, progressStep } from './indefiniteProgress'

interface ProgressBarProps {
  min?: number
  max?: number
  value?: number
  /** Keeps moving, whatever the value. */
  indefinite?: boolean
  color?: ThemeColorName
  /** In seconds. */
  expectedDuration?: number
  /** The edge of the neighbouring content that the bar lies over. */
  position?: 'top' | 'bottom'
  /** Lies over the top of the nearest positioned parent. */
  positionAbsolute?: boolean
}

/** The thin bar that shows that something runs, or how far it is. */
export function ProgressBar({
  min = 0,
  max = 1,
  value,
  indefinite = true,
  color = 'primary',
  expectedDuration = 1.25,
  position = 'top',
  positionAbsolute = false,
}: ProgressBarProps) {
  const t = useBundleTranslator('components.block-loader')
  const track = { role: 'progressbar', position, positionAbsolute }
  if (indefinite || value === undefined) {
    return (
      <Track {...track} aria-label={t('message')}>
        <IndefiniteBar color={color} expectedDuration={expectedDuration} />
      </Track>
    )
  }
  const progress = clamp((value - min) / (max - min) || 0, 0, 1)
  return (
    <Track
      {...track}
      aria-label={t('progress')}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={clamp(value, min, max)}
    >
      <Bar color={color} style={{ transform: `scaleX(${progress})` }} />
    </Track>
  )
}

function IndefiniteBar({ color, expectedDuration }: { color: ThemeColorName; expectedDuration: number }) {
  const [progress, setProgress] = useState(firstProgress)
  useEffect(() => {
    const timer = setInterval(
      () => setProgress((current) => growProgress(current, expectedDuration, Math.random())),
      progressStep,
    )
    return () => clearInterval(timer)
  }, [expectedDuration])
  return <Bar color={color} style={{ transform: `scaleX(${progress})` }} />
}

const trackHeight = 3

const Track = styled('div', ownProps())<{ position: 'top' | 'bottom'; positionAbsolute: boolean }>`
  flex: none;
  z-index: ${({ positionAbsolute }) => (positionAbsolute ? 10 : 1)};
  height: ${trackHeight}px;
  overflow: hidden;
  background: ${surfaceBackground()};
  ${({ position, positionAbsolute }) =>
    positionAbsolute
      ? 'position: absolute; top: 0; left: 0; width: 100%;'
      : `position: relative; margin-${position === 'top' ? 'bottom' : 'top'}: -${trackHeight}px;`}
`

const Bar = styled('div', ownProps('color'))<{ color: ThemeColorName }>`
  height: 100%;
  transform-origin: left;
  transition: transform 0.5s cubic-bezier(0, 0, 0.42, 1);
  background: linear-gradient(
    -15deg,
    ${({ color, theme }) => themeColor(color, '300')({ theme })},
    ${({ color, theme }) => themeColor(color, '700')({ theme })}
  );
`
