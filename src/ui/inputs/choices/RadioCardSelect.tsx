import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { type ReactNode, useId } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { useOfferedChoice } from '@/ui/forms/useOfferedChoice'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia, mobileMedia } from '@/ui/layout/breakpoints'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { Markdown } from '@/ui/primitives/text/Markdown'
import {
  colorAlpha,
  fontSize,
  headingFontStyle,
  ownProps,
  radius,
  readableColor,
  space,
  surfaceBackground,
  visibleColor,
} from '@/ui/theme/styles'
import { RadioMark, radioAttributes } from './RadioMark'

interface CardCheck {
  key?: string
  label: ReactNode
  checked?: boolean
  icon?: IconName
}

interface RadioCardOption<Value = unknown> {
  /** By default the value as JSON. */
  key?: string
  value: Value
  title: ReactNode
  /** A text is read as markdown. */
  body?: ReactNode
  /** What the option has and has not. */
  checks?: readonly CardCheck[]
  icon?: IconName
  color?: ThemeColorName
}

interface RadioCardSelectProps<Value> extends FormControlProps<Value> {
  options: readonly RadioCardOption<Value>[]
  vertical?: boolean
}

/** A choice of one, each option explained on a card. */
export function RadioCardSelect<Value>({ options, vertical, ...controlProps }: RadioCardSelectProps<Value>) {
  const control = useFormControl<Value>(controlProps)
  const name = useId()
  useOfferedChoice(
    control,
    options.some(({ value }) => isEqual(value, control.value)),
  )
  return (
    <Cards role="radiogroup" {...control.groupAttributes} vertical={vertical}>
      {options.map((option) => (
        <OptionCard
          key={option.key ?? JSON.stringify(option.value)}
          option={option}
          name={name}
          isSelected={isEqual(option.value, control.value)}
          onSelect={() => control.onChange(option.value)}
        />
      ))}
    </Cards>
  )
}

interface OptionCardProps {
  option: RadioCardOption
  name: string
  isSelected: boolean
  onSelect: () => void
}

function OptionCard({ option, name, isSelected, onSelect }: OptionCardProps) {
  const { title, body, checks = [], icon, color = 'secondary' } = option
  const { word } = useI18n()
  const titleId = useId()
  const bodyId = useId()
  return (
    <Card color={color} isSelected={isSelected}>
      <RadioMark
        {...radioAttributes(isSelected, onSelect)}
        name={name}
        color={color}
        aria-labelledby={titleId}
        aria-describedby={bodyId}
      />
      <Content>
        <Title id={titleId}>{title}</Title>
        <Explanation id={bodyId}>
          {body && <Body>{typeof body === 'string' ? <Markdown source={body} /> : body}</Body>}
          {checks.map((check, index) => (
            <Check key={check.key ?? index} checked={check.checked}>
              <IconGlyph
                icon={check.checked ? 'check-circle' : 'xmark-circle'}
                title={word(check.checked ? 'yes' : 'no')}
              />
              {check.icon && <IconGlyph icon={check.icon} />}
              <span>{check.label}</span>
            </Check>
          ))}
        </Explanation>
      </Content>
      {icon && (
        <Picture color={color}>
          <IconGlyph icon={icon} />
        </Picture>
      )}
    </Card>
  )
}

const below = 'minmax(0, 1fr)'
const besideEachOther = 'repeat(auto-fill, minmax(min(17rem, 100%), 1fr))'

const Cards = styled('div', ownProps())<{ vertical?: boolean }>`
  flex: 1 1 auto;
  display: grid;
  grid-template-columns: ${({ vertical }) => (vertical ? below : besideEachOther)};
  gap: ${space(2)};
  min-width: 0;

  /* paper is narrow too, but has the layout and so the height that the window has */
  @media screen {
    ${mobileMedia} {
      grid-template-columns: ${below};
    }
  }
`

const Card = styled('label', ownProps('color'))<{ color: ThemeColorName; isSelected: boolean }>`
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};
  padding: ${space(2, 3)};
  border: 2px solid ${({ color, isSelected, theme }) => (isSelected ? visibleColor(color)({ theme }) : 'transparent')};
  border-radius: ${radius()};
  background: ${({ color, isSelected, theme }) =>
    (isSelected ? colorAlpha(color, 0.15) : surfaceBackground())({ theme })};
  cursor: pointer;

  &:has(:focus-visible) {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: 1px;
  }

  input:focus-visible {
    outline: none;
  }

  ${hoverMedia} {
    &:hover {
      background: ${({ color, theme }) => colorAlpha(color, 0.15)({ theme })};
    }
  }
`

const Content = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
`

const Title = styled(LevelledHeading)`
  margin: 0;
  font-size: ${fontSize(2)};
  ${headingFontStyle}
`

const Explanation = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  font-size: ${fontSize(1)};
  text-wrap-style: balance;
`

const Body = styled.div`
  max-width: 200px;

  ${mobileMedia} {
    max-width: none;
  }
`

const Check = styled('div', ownProps('checked'))<{ checked?: boolean }>`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  ${({ checked, theme }) =>
    !checked && `color: ${readableColor('muted', 0.15)({ theme })}; > .icon { opacity: 0.35; }`}
`

const Picture = styled('span', ownProps('color'))<{ color: ThemeColorName }>`
  color: ${({ color, theme }) => visibleColor(color)({ theme })};
  font-size: ${fontSize(5)};
`
