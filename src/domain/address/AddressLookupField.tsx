/*
 * Renders a form field for one address in two modes, chosen by the `source` of the address itself
 * and not by local state. Both sets of inputs get the same props and write through `setValue`, so
 * the form holds the only address. Refs carry over what a switch would lose: the texts in the
 * lookup inputs, and the address from before manual input.
 */
import styled from '@emotion/styled'
import { useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useField } from '@/ui/forms/engine/useField'
import { touchMedia } from '@/ui/layout/breakpoints'
import { radius, space, surfaceBackground } from '@/ui/theme/styles'
import {
  type AddressTexts,
  changeSource,
  type EnteredAddress,
  returnToLookup,
  startByHand,
} from './enteredAddress'
import { LookupFields } from './LookupFields'
import { ManualAddressFields } from './ManualAddressFields'

interface AddressLookupFieldProps {
  name: string
  /** The address may be left out again. */
  nullable?: boolean
}

/** An address, found by its postal code and house number or typed by hand. */
export function AddressLookupField({ name, nullable }: AddressLookupFieldProps) {
  const { t, attr } = useI18n('components.address-lookup')
  const { value, setValue, errors, fieldName } = useField<EnteredAddress | null | undefined>(
    name,
    attr('address_id'),
  )
  // Stays mounted in both modes, so it can take over the focus.
  const modeSwitch = useRef<HTMLButtonElement>(null)
  // Filled by `LookupFields` while that is mounted, so it can be read at the moment of switching
  // to manual input.
  const typedTexts = useRef<AddressTexts>(null)
  /** As it was before it was typed by hand. */
  const found = useRef<EnteredAddress | null>(null)
  const isManual = value?.source === 'ManualInput'
  // Another component type makes React unmount the previous inputs, and their local state goes
  // with them.
  const Fields = isManual ? ManualAddressFields : LookupFields

  function handleSwitch() {
    if (isManual) return setValue(returnToLookup(value, found.current))
    // Overwritten at each switch, with null when there was no address, so an older one can't come
    // back.
    found.current = value ?? null
    // what the register doesn't know needn't be typed again
    const address = value ?? (typedTexts.current && startByHand(typedTexts.current))
    setValue(changeSource(address, 'ManualInput'))
  }

  function handleClear() {
    // the link itself goes away
    modeSwitch.current?.focus()
    setValue(null)
  }

  return (
    <Box>
      <Fields
        fieldName={fieldName}
        address={value}
        onChange={setValue}
        errors={errors}
        typedTexts={typedTexts}
      />
      <Links>
        <LinkButton
          ref={modeSwitch}
          muted
          size="small"
          icon={isManual ? 'search' : 'pencil'}
          label={t(isManual ? 'manual-input.disable' : 'manual-input.enable')}
          onClick={handleSwitch}
        />
        {nullable && value && (
          <LinkButton muted size="small" icon="trash" label={t('clear')} onClick={handleClear} />
        )}
      </Links>
    </Box>
  )
}

const Box = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  max-width: 560px;
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Links = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1, 3)};

  ${touchMedia} {
    > button {
      min-height: 44px;
    }
  }
`
