/*
 * Finds an address by postal code and house number and hands it to the form. What is typed is kept
 * locally, together with the address it was typed over. After a pause it goes to the lookup, and
 * an answer that belongs to the current texts is turned into an address for `onChange`. As long as
 * the texts ask for something the form doesn't hold, the field is held, as busy or with a message.
 * The suffix changes the address directly.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useMemo, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { FieldError } from '@/ui/forms/engine/form'
import { useFieldHold } from '@/ui/forms/engine/useFieldHold'
import { FieldErrorLine } from '@/ui/forms/validation/FieldErrorLine'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Select } from '@/ui/select/Select'
import { AddressPart, AddressRow } from './AddressRow'
import {
  type AddressTexts,
  applyAnswer,
  asksForSame,
  completeProvince,
  type EnteredAddress,
  lacksPlace,
} from './enteredAddress'
import { formatPostalCode } from './format'
import { useAddressLookup } from './useAddressLookup'
import { useDebouncedValue } from './useDebouncedValue'

interface LookupFieldsProps {
  fieldName: string
  address: EnteredAddress | null | undefined
  onChange: (address: EnteredAddress | null | undefined) => void
  errors?: readonly FieldError[]
  /** Holds what stands in the inputs. */
  typedTexts: Ref<AddressTexts>
}

/** The postal code and house number of an address, and what the register makes of them. */
export function LookupFields({ fieldName, address, onChange, errors, typedTexts }: LookupFieldsProps) {
  const { t, attr, word } = useI18n('components.address-lookup')
  const { texts, type, lookup, isBusy, hasTyped, progress } = useAddressSearch(address, onChange)
  // Has no dependency list, so the parent's ref gets the current texts after each render.
  useImperativeHandle(typedTexts, () => texts)
  // the register has no addresses abroad either
  const isUnknown = Boolean(texts.postalCode && texts.houseNumber)
  // Memoised, so the hold gets the same object until the message changes. A failed request goes
  // before "no results", which needs both texts; with one of them empty the message is the
  // introduction.
  const problem = useMemo(
    () => ({ message: t(lookup.isError ? 'failed' : isUnknown ? 'no-results' : 'intro') }),
    [t, lookup.isError, isUnknown],
  )
  useFieldHold(fieldName, progress === 'stuck' ? problem : progress)
  // `data` is undefined without an answer and false when nothing was found. Both give an empty
  // list, for which a plain text input takes the place of the select.
  const suffixes = lookup.data ? lookup.data.house_number_suffix_options : []
  // An emptied suffix is stored as null, not as an empty text.
  const changeSuffix = (suffix: string | null) =>
    address && onChange({ ...address, house_number_suffix: suffix || null })

  // The suffix waits until nothing typed is pending and the lookup is done, so its options belong
  // to this address. A failed lookup is shown only when something was typed or there is no
  // address; behind an address that already stands it stays silent.
  return (
    <>
      <Markdown source={t('intro')} fontSize={2} />
      <AddressRow>
        <AddressPart
          label={attr('postal_code')}
          width={8}
          path={fieldName}
          error={errors?.[0] && <FieldErrorLine error={errors[0]} />}
        >
          <TextInput
            icon={address && !hasTyped ? 'check' : 'search'}
            autoCapitalize="characters"
            spellCheck={false}
            enterKeyHint="next"
            isLoading={isBusy}
            value={texts.postalCode}
            onChange={(text) => type({ postalCode: writePostalCode(text ?? '') })}
          />
        </AddressPart>
        <AddressPart label={attr('house_number')} width={6}>
          <TextInput
            inputMode="numeric"
            isLoading={isBusy}
            value={texts.houseNumber}
            onChange={(text) => type({ houseNumber: text?.trimStart() ?? '' })}
          />
        </AddressPart>
        {address && !hasTyped && lookup.isFetched && !isBusy && (
          <AddressPart label={word('suffix')} width={6}>
            {suffixes.length ? (
              <Select
                combo
                nullable
                options={suffixes.map((suffix) => ({ value: suffix, label: suffix }))}
                value={address.house_number_suffix}
                onChange={changeSuffix}
              />
            ) : (
              <TextInput value={address.house_number_suffix} onChange={changeSuffix} />
            )}
          </AddressPart>
        )}
      </AddressRow>
      {!isBusy && lookup.isError && (hasTyped || !address) && (
        <Callout
          error
          message={t('failed')}
          actions={[{ key: 'retry', label: word('retry'), icon: 'redo', onAction: () => lookup.refetch() }]}
        />
      )}
      {!isBusy && lookup.data === false && !address && <Callout error message={t('no-results')} />}
      <AddressRow aria-live="polite">
        <AddressPart label={attr('street')} width={9} grow={1}>
          <ReadOnlyValue label={address?.street} />
        </AddressPart>
        <AddressPart label={attr('city')} width={9} grow={1}>
          <ReadOnlyValue label={address?.city} />
        </AddressPart>
      </AddressRow>
    </>
  )
}

/** The code within what was typed, as soon as it is whole. */
const writePostalCode = (text: string) =>
  formatPostalCode(/(?:^|\D)(\d{4}\s?[a-z]{2})/i.exec(text)?.[1] ?? text)

/**
 * A missing house number becomes an empty text, while 0 stays "0", because `??` replaces only null
 * and undefined.
 */
const readTexts = (address: EnteredAddress | null | undefined): AddressTexts => ({
  postalCode: formatPostalCode(address?.postal_code),
  houseNumber: String(address?.house_number ?? ''),
})

interface TypedTexts extends AddressTexts {
  /** The address while this was typed: another one has texts of its own. */
  over: EnteredAddress | null | undefined
}

/** What is typed, and the answer to it, which becomes the address. */
function useAddressSearch(
  address: EnteredAddress | null | undefined,
  onChange: LookupFieldsProps['onChange'],
) {
  // An address that lacks its place starts as if its texts were just typed, so the first answer
  // goes through `applyAnswer` and not just through `completeProvince`.
  const [typed, setTyped] = useState<TypedTexts | null>(
    lacksPlace(address) ? { ...readTexts(address), over: address } : null,
  )
  // Compared by identity: once the form holds another address object, the typed texts lapse by
  // themselves and the inputs show that address.
  const hasTyped = typed !== null && typed.over === address
  const texts = hasTyped ? typed : readTexts(address)
  const { postalCode, houseNumber } = texts
  const rested = useDebouncedValue({ postalCode, houseNumber }, { wait: 300 })
  const lookup = useAddressLookup(rested)
  // Keeps an answer to earlier texts away from newer ones. When house number "1" becomes "12",
  // `rested` still says "1" during the pause, and the address found for "1" must not be applied.
  const isAnswered = rested.postalCode === postalCode && rested.houseNumber === houseNumber

  // As an effect event it reads the latest address and texts, without a new address starting the
  // effect again.
  const handleAnswer = useEffectEvent(() => {
    // Only undefined means that there is no answer yet; `false` goes on, since "not found" has to
    // be handled too.
    if (lookup.data === undefined) return
    // When typed texts find nothing, `over` is set to the same `next` that the form gets, so they
    // still count as typed after the form has changed.
    const next = hasTyped ? applyAnswer(lookup.data, texts, address) : completeProvince(lookup.data, address)
    // texts that found nothing stay, to be mended
    if (hasTyped) setTyped(next ? null : { ...texts, over: next })
    // An answer that gives back the same object sends nothing to the form.
    if (next !== address) onChange(next)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each answer to what stands there
  useEffect(() => {
    if (isAnswered) handleAnswer()
  }, [isAnswered, lookup.data, postalCode, houseNumber])

  /** Set while the texts ask for another address than the form holds. */
  function readProgress(): 'busy' | 'stuck' | undefined {
    // Past this line "stuck" means that the texts have rested and the lookup ended without an
    // address, by a miss or a failure. During the pause, the request and the moment before a found
    // address reaches the form it is "busy".
    if (!hasTyped || asksForSame(texts, address)) return undefined
    // what was typed may not get lost, also where an address may be left out
    return isAnswered && !lookup.isFetching && !lookup.data ? 'stuck' : 'busy'
  }

  return {
    texts,
    // Starts from both current texts, so a first keystroke in the house number keeps the postal
    // code that was read from the address.
    type: (text: Partial<AddressTexts>) => setTyped({ ...texts, ...text, over: address }),
    lookup,
    isBusy: lookup.isFetching,
    hasTyped,
    progress: readProgress(),
  }
}
