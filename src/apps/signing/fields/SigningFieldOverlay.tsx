import { keyframes, type Theme } from '@emotion/react'
import styled from '@emotion/styled'
import { useAtom, useAtomValue } from 'jotai'
import { type MouseEvent, useEffect, useId, useRef, useState } from 'react'
import { useFieldBoxStyle } from '@/blocks/signing/useFieldBoxStyle'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { labelled } from '@/core/text/labelled'
import { IconButton } from '@/ui/buttons/IconButton'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { touchTarget } from '@/ui/layout/touchTarget'
import { useSigning } from '@/ui/pdf/signing/context'
import type { SigningField } from '@/ui/pdf/signing/field'
import { isFilled } from '@/ui/pdf/signing/fieldRules'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { fontFamily, ownProps, readableOnPaper, shadow } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { fieldComponents } from './fieldComponents'

interface SigningFieldOverlayProps {
  field: SigningField
  scale: number
  isSelected: boolean
  onSelect: (field: SigningField) => void
}

/** A field on the page of a contract that is being signed. */
export function SigningFieldOverlay({ field, scale, isSelected, onSelect }: SigningFieldOverlayProps) {
  const { word } = useI18n()
  const typeLabel = useEnumLabel(SigningTemplateFieldType)(field.type)
  const label = field.label || typeLabel
  const { selectors, setFieldValue, unsetFieldValue } = useSigning()
  const nextField = useAtomValue(selectors.nextField)
  const imageToReuse = useImageToReuse(field)
  const feedback = useFeedback()
  const [isFormOpen, setIsFormOpen] = useState(false)
  const closeForm = useOwnClose(isFormOpen, () => setIsFormOpen(false))
  const { SigningDisplayComponent, SigningFormComponent } = fieldComponents[field.type]
  const showError = (error: unknown) => feedback?.showError(error)

  function handleFill() {
    if (imageToReuse) setFieldValue(field, imageToReuse).catch(showError)
    else if (SigningFormComponent) setIsFormOpen(true)
  }

  function handleSelect(event: MouseEvent) {
    event.stopPropagation()
    if (SigningFormComponent) onSelect(field)
  }

  async function handleSubmit(value?: string) {
    try {
      await setFieldValue(field, value)
      closeForm()
    } catch (error) {
      await showError(error)
    }
  }

  const button = useAwaitedFocus(field)
  const valueId = useId()
  const state = isFilled(field) ? 'filled' : field.key === nextField?.key ? 'next' : 'empty'
  return (
    <Place style={useFieldBoxStyle(field, scale)}>
      <Frame state={state} isSelected={isSelected}>
        {/* one button for both, which keeps the focus */}
        <FieldButton
          ref={button}
          type="button"
          isFilled={isFilled(field)}
          {...(isFilled(field)
            ? {
                'aria-label': SigningFormComponent ? labelled(label, word('edit')) : label,
                'aria-describedby': valueId,
                'aria-pressed': isSelected,
                disabled: !SigningFormComponent,
                onClick: handleSelect,
              }
            : { onClick: handleFill })}
        >
          {isFilled(field) ? (
            <Value id={valueId}>
              <SigningDisplayComponent field={field} />
            </Value>
          ) : (
            <>
              {label}
              {field.is_required && <Mark>*</Mark>}
            </>
          )}
        </FieldButton>
      </Frame>
      {SigningFormComponent && state === 'filled' && (
        <Toolbar inert={!isSelected} isShown={isSelected} scale={scale}>
          <IconButton
            size="small"
            icon="pencil"
            title={word('edit')}
            onClick={(event) => {
              event.stopPropagation()
              setIsFormOpen(true)
            }}
          />
          <IconButton
            size="small"
            icon="trash"
            title={word('clear')}
            onClick={() => {
              // this button goes with the value
              button.current?.focus({ preventScroll: true })
              void unsetFieldValue(field).catch(showError)
            }}
          />
        </Toolbar>
      )}
      {isFormOpen && SigningFormComponent && (
        <Modal onClose={closeForm}>
          <Window size="md" title={label} icon={getEnumIcon(SigningTemplateFieldType, field.type)}>
            <SigningFormComponent field={field} onSubmit={handleSubmit} />
          </Window>
        </Modal>
      )}
    </Place>
  )
}

/** For the button that takes the focus when the signer is led to the field. */
function useAwaitedFocus({ key }: SigningField) {
  const [awaitedField, setAwaitedField] = useAtom(useSigning().atoms.awaitedField)
  const button = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    if (awaitedField !== key) return
    // the jump to it counts on pages of A4
    button.current?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
    button.current?.focus({ preventScroll: true })
    setAwaitedField(null)
  }, [awaitedField, key, setAwaitedField])
  return button
}

/** The signer's own image, once it was confirmed in another field during this visit. */
function useImageToReuse({ type }: SigningField): string | undefined {
  const { atoms, enteredValuesForFieldTypes } = useSigning()
  const signature = useAtomValue(atoms.signature)
  const initials = useAtomValue(atoms.initials)
  if (!enteredValuesForFieldTypes.includes(type)) return
  if (type === 'Signature') return signature?.base64
  if (type === 'Initials') return initials?.base64
}

const Place = styled.div`
  container-type: inline-size;
  font-family: ${fontFamily('body')}, sans-serif;
`

type FieldState = 'next' | 'filled' | 'empty'

const tint = { next: 'attention', filled: 'success', empty: 'primary' } as const

const pulse = keyframes`
  from {
    opacity: 0.1;
  }

  to {
    opacity: 0.35;
  }
`

const Frame = styled('div', ownProps())<{ state: FieldState; isSelected: boolean }>`
  position: relative;
  width: 100%;
  height: 100%;
  border-radius: 4px;
  outline: 1px solid ${({ isSelected, theme }) => (isSelected ? readableOnPaper('primary')({ theme }) : 'transparent')};

  &::before {
    content: '';
    position: absolute;
    inset: 0;
    border-radius: inherit;
    background: ${({ state, theme }) => readableOnPaper(tint[state])({ theme })};
    opacity: 0.1;
    animation: ${({ state }) => (state === 'next' ? pulse : 'none')} 750ms ease-in-out infinite alternate;
  }
`

const FieldButton = styled('button', ownProps())<{ isFilled: boolean }>`
  position: relative;
  display: flex;
  align-items: center;
  width: 100%;
  height: 100%;
  padding: 0;
  border: none;
  border-radius: inherit;
  background: none;
  color: black;
  font: inherit;
  text-align: left;
  cursor: pointer;
  ${touchTarget}

  &:disabled {
    cursor: default;
  }

  ${({ isFilled, theme }) => !isFilled && emptyLook(theme)}
`

const emptyLook = (theme: Theme) => `
  justify-content: center;
  border: 2px solid transparent;
  color: ${readableOnPaper('primary')({ theme })};
  /* less in a field that is hardly wider than its label */
  font-size: min(12px, 27cqi);
  line-height: 1.1;
  text-align: center;

  ${hoverMedia} {
    &:hover {
      border-color: ${readableOnPaper('primary')({ theme })};
    }
  }
`

const Value = styled.div`
  display: contents;
`

const Mark = styled.span`
  margin-left: 4px;
  color: ${readableOnPaper('danger')};
`

/* in screen pixels at every zoom */
const Toolbar = styled('div', ownProps('scale'))<{ isShown: boolean; scale: number }>`
  position: absolute;
  right: 0;
  bottom: 100%;
  display: flex;
  align-items: center;
  height: 28px;
  border-radius: 4px;
  background: white;
  box-shadow: ${shadow()};
  opacity: ${({ isShown }) => (isShown ? 1 : 0)};
  transform: scale(${({ scale }) => 1 / scale}) translateY(${({ isShown }) => (isShown ? '-6px' : '28px')});
  transform-origin: bottom right;
  transition: 200ms ease-out;
  transition-property: opacity, transform;
`
