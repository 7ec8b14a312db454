import styled from '@emotion/styled'
import type { SyntheticEvent } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ClearButton } from '@/ui/inputs/text/ClearButton'
import { ChevronButton } from '../inputs/ChevronButton'
import { InputWrapper } from '../inputs/InputWrapper'
import { AnchoredLayer } from '../overlays/AnchoredLayer'
import { ownProps } from '../theme/styles'
import { DatePanel } from './DatePanel'
import type { TypedDateInputProps } from './typedDateInputProps'
import { useDateField } from './useDateField'

/** The date input for a keyboard and a mouse: a text with a calendar under it. */
export function TypedDateInput(props: TypedDateInputProps) {
  const { control, wrapper, element, panel, alwaysOpen, nullable } = props
  const t = useBundleTranslator('components.dates.date-input')
  const { frame, panelId, isShown, isLocked, text, mistake, ...field } = useDateField(props)

  return (
    <Field ref={frame.ref} hasWidth={wrapper.width !== undefined}>
      <InputWrapper icon={wrapper.transparent ? undefined : 'calendar'} {...wrapper} {...mistake.frame}>
        <input
          autoComplete="off"
          placeholder={t('placeholder')}
          {...control.inputAttributes}
          {...mistake.element}
          {...element}
          name={control.name}
          readOnly={wrapper.readOnly}
          role="combobox"
          aria-haspopup="grid"
          aria-expanded={isShown}
          aria-controls={isShown ? panelId : undefined}
          value={text}
          {...field.inputHandlers}
        />
        {nullable && text && !isLocked && <ClearButton onClear={() => field.change(null)} />}
        {!wrapper.transparent && !isLocked && (
          <ChevronButton onMouseDown={keepFocus} onClick={field.handleChevronClick} />
        )}
      </InputWrapper>
      <AnchoredLayer
        isOpen={isShown}
        anchor={frame.anchor}
        onClose={field.close}
        placement="bottom-start"
        fallbackPlacements={aboveOnly}
        anchorOffset={4}
        keepFocus={alwaysOpen}
        id={panelId}
      >
        {frame.anchor && (
          <DatePanel {...panel} value={control.value || null} onChoose={field.change} field={frame.anchor} />
        )}
      </AnchoredLayer>
    </Field>
  )
}

const aboveOnly = ['top-start'] as const

const keepFocus = (event: SyntheticEvent) => event.preventDefault()

const Field = styled('div', ownProps())<{ hasWidth: boolean }>`
  flex: ${({ hasWidth }) => (hasWidth ? 'none' : '1 1 auto')};
  display: flex;
  min-width: 0;
  max-width: 100%;
`
