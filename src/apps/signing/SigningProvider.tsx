/*
 * Keeps the fields of one contract in jotai atoms, built once from the verify response, and offers
 * them through context together with the operations that change them. A write goes to the platform
 * first and reaches the atoms only when it is accepted, so a refused value never shows. Storing a
 * signature passes through the same write for the other filled fields of its type. Before signing,
 * settleFields compares the screen with what the platform holds and rewrites the differences.
 * Which types were entered is kept in React state, apart from the atoms.
 */
import { atom, useStore } from 'jotai'
import { atomFamily } from 'jotai-family'
import { type ReactNode, useMemo, useRef, useState } from 'react'
import { apiGet, apiPost } from '@/core/api/request'
import type { Signature, SigningVerifyResponse } from '@/domain/records/contracts'
import { isRefusal } from '@/shell/sign-in/isRefusal'
import { type Signing, SigningContext, signingPageHeight } from '@/ui/pdf/signing/context'
import type { SigningField } from '@/ui/pdf/signing/field'
import { findNextField, isFilled, sortFields } from '@/ui/pdf/signing/fieldRules'
import type { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { useAutoFillCurrentDateFields } from '@/ui/pdf/signing/useAutoFillCurrentDateFields'
import type { PdfDestination } from '@/ui/pdf/viewerPlugin'

interface StoredSignature {
  model: Signature
  base64: string
}

function createState({
  fields,
  signer_signature,
  signer_signature_base64,
  signer_initials,
  signer_initials_base64,
}: SigningVerifyResponse) {
  // Without both the model and its image there is nothing to reuse, so half an answer counts as
  // none.
  const toStored = (model?: Signature | null, base64?: string | null): StoredSignature | null =>
    model && base64 ? { model, base64 } : null
  // Sorted only here. Later changes map over the list and replace values in place, so the order
  // holds.
  const fieldsAtom = atom<readonly SigningField[]>(sortFields(fields))
  return {
    fields: fieldsAtom,
    signature: atom(toStored(signer_signature, signer_signature_base64)),
    initials: atom(toStored(signer_initials, signer_initials_base64)),
    awaitedField: atom<string | null>(null),
    nextField: atom((get) => findNextField(get(fieldsAtom))),
    pageFields: atomFamily((pageIndex: number) =>
      atom((get) => get(fieldsAtom).filter(({ page }) => page === pageIndex)),
    ),
  }
}

/** Room above a field that is scrolled to, in PDF points. */
const roomAbove = 20

interface SigningProviderProps {
  response: SigningVerifyResponse
  secret: string
  contractId: number
  scrollTo: (destination: PdfDestination) => void
  children: ReactNode
}

/** Holds the fields that someone fills in to sign a contract, and writes them to the platform. */
export function SigningProvider({ response, secret, contractId, scrollTo, children }: SigningProviderProps) {
  const store = useStore()
  // The initializer runs on the first render only: a later response doesn't replace the fields,
  // though its pdf_hash is used for writes from then on.
  const [state] = useState(() => createState(response))
  const [enteredTypes, setEnteredTypes] = useState<readonly SigningTemplateFieldType[]>([])
  /** The signing follows at once: from then on it may have been done from here, without an answer. */
  const wasSettled = useRef(false)
  const { pdf_hash } = response

  const operations = useMemo(() => {
    // The contract and secret are spread in last, so nothing in `data` can take their place.
    const post = <Raw,>(path: string, data: object) =>
      apiPost<Raw>(`/signing/${path}`, {
        data: { ...data, contract_id: contractId, invitation_secret: secret },
        deserialize: false,
      })
    // answers may come in another order: each changes its own field only
    const putValue = (key: string, value: string | undefined) =>
      store.set(state.fields, (fields) =>
        fields.map((field) => (field.key === key ? { ...field, value } : field)),
      )

    const writeField = (path: 'field' | 'unset_field', key: string, value?: string | null) =>
      post(path, { field_key: key, value, pdf_hash })

    /** The fields as the platform holds them; none once the contract was signed from here. */
    async function readHeldFields(): Promise<readonly SigningField[]> {
      try {
        const params = { c: contractId, secret }
        const { raw } = await apiGet<SigningVerifyResponse>('/signing/verify', { params, deserialize: false })
        return raw.fields
      } catch (error) {
        // who was forestalled by someone else with this link hasn't signed
        if (wasSettled.current && isRefusal(error)) return []
        // Anything else, such as a lost connection, stops the settling, because it says nothing
        // about whether the contract was signed.
        throw error
      }
    }

    // If the write is rejected, the two lines after it don't run: the field keeps its value and
    // its type isn't marked as entered.
    const setFieldValue: Signing['setFieldValue'] = async ({ key, type }, value) => {
      await writeField('field', key, value)
      putValue(key, value)
      setEnteredTypes((types) => (types.includes(type) ? types : [...types, type]))
    }
    // The type stays among the entered ones, so clearing a field doesn't take away the image that
    // can be reused.
    const unsetFieldValue: Signing['unsetFieldValue'] = async ({ key }) => {
      await writeField('unset_field', key)
      putValue(key, undefined)
    }
    // The screen wins: 'Utrecht' shown against 'Amsterdam' held is written again, and an empty
    // field against 'Amsterdam' is unset. Null, undefined and an empty string count as equal, so
    // they cause no write.
    const settleFields: Signing['settleFields'] = async () => {
      // a write may have got no answer, or another window may have written since
      for (const { key, value } of await readHeldFields()) {
        const shown = store.get(state.fields).find((field) => field.key === key)
        // dates are filled in anew as it is signed
        if (!shown || shown.type === 'CurrentDate' || (shown.value || '') === (value || '')) continue
        await writeField(isFilled(shown) ? 'field' : 'unset_field', key, shown.value)
      }
      // Reached only when every difference was written. After a first attempt that failed halfway,
      // a refusal is therefore still thrown.
      wasSettled.current = true
    }
    const storeSignature: Signing['storeSignature'] = async (data, type, exceptFieldKey) => {
      const { raw } = await post<StoredSignature>('signature', data)
      store.set(type === 'Initials' ? state.initials : state.signature, raw)
      // Read after the answer, so a field filled in meanwhile gets the new image too.
      const others = store
        .get(state.fields)
        .filter((field) => field.type === type && field.key !== exceptFieldKey && isFilled(field))
      // One at a time; the first failure ends the loop and rejects, while the fields before it
      // keep the new image.
      for (const field of others) await setFieldValue(field, raw.base64)
      return raw.base64
    }
    return { setFieldValue, unsetFieldValue, settleFields, storeSignature }
  }, [store, state, contractId, secret, pdf_hash])
  // Dates take the same route as typed answers, so they are written to the platform as well as
  // shown.
  useAutoFillCurrentDateFields({ fieldsAtom: state.fields, setFieldValue: operations.setFieldValue })

  const signing = useMemo((): Signing => {
    const { fields, signature, initials, awaitedField, nextField, pageFields } = state
    return {
      ...operations,
      atoms: { fields, signature, initials, awaitedField },
      selectors: { nextField, pageFields },
      enteredValuesForFieldTypes: enteredTypes,
      goToField({ key, page, x, y }) {
        // y counts from the top of the page and the destination from the bottom. For y 100 on a
        // page of 842 points this gives 842 - 100 + 20 = 762.
        scrollTo({ pageIndex: page, leftOffset: x, bottomOffset: signingPageHeight - y + roomAbove })
        // The overlay with this key takes the focus and then sets the atom back to null, so going
        // to the same field again works.
        store.set(awaitedField, key)
      },
    }
  }, [store, state, operations, enteredTypes, scrollTo])
  return <SigningContext value={signing}>{children}</SigningContext>
}
