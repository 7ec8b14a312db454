import styled from '@emotion/styled'
import { useDeferredValue, useEffect, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { fontSize, ownProps, radius, readableColor, space, themeColor } from '@/ui/theme/styles'

interface Strength {
  word?: string
  color: ThemeColorName
}

const strengths: readonly Strength[] = [
  { color: 'muted' },
  { word: 'weak', color: 'danger' },
  { word: 'okay', color: 'info' },
  { word: 'good', color: 'secondary' },
  { word: 'strong', color: 'success' },
]

type RatePassword = (password: string) => number

/** The estimator; until it is there, and where it can't be reached, every password rates 0. */
function useEstimator(): RatePassword {
  const [ratePassword, setRatePassword] = useState<RatePassword>(() => () => 0)
  useEffect(() => {
    import('./passwordEstimator')
      .then((module) => setRatePassword(() => module.ratePassword))
      .catch((error) => console.warn('The password estimator did not load', error))
  }, [])
  return ratePassword
}

interface PasswordStrengthProps {
  password: string
  minLength: number
}

/** Says how hard a password is to guess. */
export function PasswordStrength({ password, minLength }: PasswordStrengthProps) {
  const t = useBundleTranslator('components.password-input')
  const ratePassword = useEstimator()
  const rated = useDeferredValue(password)
  const score = rated ? ratePassword(rated) : 0
  const { word, color } = strengths[score] ?? { color: 'muted' }
  const key = password && password.length < minLength ? 'too-short' : word
  return (
    <Meter>
      {strengths.slice(1).map((strength, index) => (
        <Segment key={strength.word} color={index < score ? color : undefined} />
      ))}
      <Word role="status">{key && t(key)}</Word>
    </Meter>
  )
}

const Meter = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};
`

const Segment = styled('span', ownProps('color'))<{ color?: ThemeColorName }>`
  flex: 1;
  height: 4px;
  border-radius: ${radius()};
  background: ${({ color, theme }) => themeColor(color ?? 'inputBorder')({ theme })};
  transition: background-color 200ms;
`

const Word = styled.span`
  min-width: 5em;
  min-height: 1.2em;
  text-align: right;
  font-size: ${fontSize(1)};
  line-height: 1.2;
  color: ${readableColor('muted')};
`
