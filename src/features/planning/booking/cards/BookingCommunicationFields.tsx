/*
 * Draws the recipients of a booking's messages and its two optional notes, one for the worker and
 * one for the client. The texts and the recipients live in atoms of the card, so typing writes
 * straight to them, while the component itself remembers just which notes are open. A note begins
 * as a link; pressing it adds its name to the open ones, and the link makes way for a text area.
 * Nothing here closes a note again.
 */
import { type PrimitiveAtom, useAtom, useAtomValue } from 'jotai'
import { type ReactNode, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import {
  useClientsHearOfBookings,
  useWorkersHearOfBookings,
} from '@/domain/messages/useMessageConfigurations'
import type { RecordId } from '@/domain/records/values'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Flex } from '@/ui/primitives/layout/Flex'
import type { BookingCard } from '../createBookings'

/**
 * Fields and links are both filtered from this list, so they keep its order whichever note is
 * opened first. The names also serve as keys of the card's atoms, of isSent and of the
 * translations.
 */
const noteNames = ['notes_for_worker', 'notes_for_client'] as const

type NoteName = (typeof noteNames)[number]

/** Who is told of a booking, and what is added to the message. */
export function BookingCommunicationFields({ info: { location, atoms } }: { info: BookingCard }) {
  const { t, attr } = useI18n('modules.bookings.create-bookings.card.communication')
  const isForNobody = !useAtomValue(atoms.client_contact_user_ids).length
  // Compared strictly with false below: an undefined answer doesn't claim that a note won't be
  // sent. That message goes before the one about having no recipients, which concerns the client's
  // note alone.
  const isSent = {
    notes_for_worker: useWorkersHearOfBookings(),
    notes_for_client: useClientsHearOfBookings(),
  }
  const [openNotes, setOpenNotes] = useState<readonly NoteName[]>([])
  const closedNotes = noteNames.filter((name) => !openNotes.includes(name))
  return (
    <Flex vertical gap={2}>
      <RecipientsField locationId={location.id} atom={atoms.client_contact_user_ids} />
      {noteNames
        .filter((name) => openNotes.includes(name))
        .map((name) => (
          <NoteField
            key={name}
            name={name}
            atom={atoms[name]}
            info={
              isSent[name] === false
                ? t(`note-not-sent.${name}`)
                : name === 'notes_for_client' && isForNobody && t('note-for-nobody')
            }
          />
        ))}
      {closedNotes.length > 0 && (
        <Flex wrap gap={[1, 3]}>
          {closedNotes.map((name) => (
            <LinkButton
              key={name}
              size="small"
              icon="comment-alt-plus"
              label={attr(name)}
              onClick={() => setOpenNotes([...openNotes, name])}
            />
          ))}
        </Flex>
      )}
    </Flex>
  )
}

/**
 * The label stands above the select on a touch or small screen and inside it elsewhere. A cleared
 * select is stored as an empty list rather than null, because the fields above read the length of
 * the same atom.
 */
function RecipientsField({ locationId, atom }: { locationId: RecordId; atom: PrimitiveAtom<RecordId[]> }) {
  const { attr } = useI18n()
  const [userIds, setUserIds] = useAtom(atom)
  const label = attr('client_contact_user_ids')
  const showsLabelAbove = useIsTouchOrSmallScreen()
  return (
    <FieldLayout label={label} hideLabel={!showsLabelAbove}>
      <ClientContactSelect<RecordId[]>
        multiple
        valueAttribute="user_id"
        locationId={locationId}
        beginLabel={showsLabelAbove ? undefined : label}
        value={userIds}
        onChange={(ids) => setUserIds(ids ?? [])}
      />
    </FieldLayout>
  )
}

interface NoteFieldProps {
  name: NoteName
  atom: PrimitiveAtom<string>
  info?: ReactNode
}

function NoteField({ name, atom, info }: NoteFieldProps) {
  const { attr } = useI18n()
  const [text, setText] = useAtom(atom)
  return (
    <FieldLayout label={attr(name)} optional info={info}>
      <TextArea autoFocus rows={2} value={text} onChange={setText} />
    </FieldLayout>
  )
}
