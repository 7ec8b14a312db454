/*
 * Lets a user choose a signature by drawing up one in a window, and holds only its id as the form
 * value. The id is turned into a record to show, either by a request or from what was just saved
 * here. Pressing the picture opens the editor; when that completes, the record is kept, the id is
 * passed on and the window closes. A failed read shows an error with a retry, but leaves the
 * button usable so that a new signature can take its place.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { SignatureEditor } from '@/blocks/signing/signature-editor/SignatureEditor'
import { SignatureImage } from '@/blocks/signing/signature-editor/SignatureImage'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { useI18n } from '@/core/i18n/useI18n'
import { SignatureType } from '@/domain/enums/signatures'
import type { Signature } from '@/domain/records/contracts'
import type { RecordId } from '@/domain/records/values'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { InputWrapperBox } from '@/ui/inputs/InputWrapper'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { radius, readableColor, space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'

interface SignaturePickerProps extends FormControlProps<RecordId | null> {
  /**
   * Decides the title, the icon and what the editor makes; a full signature when left out.
   */
  type?: SignatureType
}

/** A stored signature, which is made and changed here too; the value is its id. */
export function SignaturePicker({ type = 'Signature', ...controlProps }: SignaturePickerProps) {
  const { t } = useI18n('modules.signing.signature-editor')
  const { value, onChange, inputAttributes } = useFormControl(controlProps)
  // Follows the value of the form, so an id that is set from outside is looked up as well.
  const { signature, error, isLoading, refetch, keep } = useStoredSignature(value)
  const [isOpen, setIsOpen] = useState(false)
  const close = useOwnClose(isOpen, () => setIsOpen(false))
  const title = t(`title.${type}`)
  const { icon } = SignatureType.enum[type]

  // The record is kept along with the new id, so that the id already has its record when it comes
  // back as the value. With onChange alone, the signature just made would be requested again.
  function handleComplete(saved: Signature) {
    keep(saved)
    onChange(saved.id)
    close()
  }

  // The button has type "button" so that pressing it doesn't submit the form around it. Its
  // disabled and onClick come after the spread attributes and therefore win: while the record
  // loads, the editor can't be opened without the signature it should start from.
  return (
    <Column>
      {error && <ErrorMessage error={error} onRetry={refetch} />}
      <PaperButton type="button" {...inputAttributes} disabled={isLoading} onClick={() => setIsOpen(true)}>
        {isLoading ? (
          <LoadingIndicator />
        ) : signature ? (
          <Paper>
            <SignatureImage signature={signature} style={{ height: 200 }} />
          </Paper>
        ) : (
          <Invitation>
            <IconGlyph icon={icon} size="2x" />
            {title}
          </Invitation>
        )}
      </PaperButton>
      {isOpen && (
        <Modal onClose={close}>
          <Window title={title} icon={icon} size="md">
            <SignatureEditor type={type} signature={signature} onComplete={handleComplete} />
          </Window>
        </Modal>
      )}
    </Column>
  )
}

/** The record of an id: the one that was made here, or else that of the platform. */
function useStoredSignature(id: RecordId | null | undefined) {
  // The last signature completed here. It is used only while its id is the current value; when the
  // value changes to another id, the lookup goes back to the request.
  const [made, setMade] = useState<Signature>()
  const isMade = Boolean(made && made.id === id)
  // Without an id, or with a record made here, the query is off, so a path ending in "undefined"
  // or "null" isn't requested.
  const { records, error, isLoading, refetch } = useApiQuery<Signature>(
    `/resources/signatures/${id}`,
    undefined,
    { enabled: Boolean(id) && !isMade },
    true,
  )
  // Leaves out error and isLoading on purpose of the caller's view: if id 4 failed to load and id
  // 9 was then made here, the error of 4 disappears with it.
  if (isMade) return { signature: made, keep: setMade }
  // An empty value gives no signature, even if the query were still to hold records of an earlier
  // id.
  return { signature: id ? records?.[0] : undefined, error, isLoading, refetch, keep: setMade }
}

/**
 * 400px wide where there is room, and never wider than what surrounds it.
 */
const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  width: 400px;
  max-width: 100%;
`

/**
 * Takes the look of an input box but renders a real button, so it can be reached and pressed by
 * keyboard. The minimum height keeps the empty and loading states from collapsing.
 */
const PaperButton = styled(InputWrapperBox.withComponent('button'))`
  flex: none;
  justify-content: center;
  min-height: 240px;
  padding: ${space(3)};
  cursor: pointer;
`

/** Ink is black, also at night. */
const Paper = styled.div`
  flex: 1 1 auto;
  border-radius: ${radius()};
  background: white;

  > div {
    display: grid;
    /* a tall picture keeps to it too */
    grid-template-rows: 100%;
    place-items: center;
  }
`

const Invitation = styled.span`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(2)};
  color: ${readableColor('muted')};
`
