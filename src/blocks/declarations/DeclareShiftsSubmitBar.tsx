/*
 * Holds back the submit of a form of declared shifts until the changed shifts have a comment. A
 * click on the button works out a list of comment requests from the form's data of that moment.
 * With none the click goes its normal way; otherwise it is prevented and the requests wait in
 * state, to be shown in a dialog one after another. After the last one the form is submitted from
 * code, which doesn't pass the click handler again. Closing the dialog drops all requests, so that
 * the next click works them out afresh.
 */
import { groupBy, sortBy } from 'es-toolkit'
import { useStore } from 'jotai'
import { useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { Shift } from '@/domain/records/shifts'
import type { ActionEvent } from '@/ui/actions/action'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FormActions } from '@/ui/forms/FormActions'
import { type DeclareShiftsData, isModified, settleAbsences } from './declareForm'
import { DeclarationCommentsDialog } from './dialogs/DeclarationCommentsDialog'

interface DeclareShiftsSubmitBarProps {
  editMode?: boolean
  /** What the form started from. */
  initialData: DeclareShiftsData
  shifts: readonly Shift[]
  isValid: (data: DeclareShiftsData) => boolean
  /** Asks what was the matter with shifts whose times differ from what they were. */
  requireCommentsWhenModified?: boolean
  /** One comment for all shifts at a location. */
  groupComments?: boolean
}

/** A row that a comment is asked for. */
interface CommentRow {
  shift: Shift
  name: string
}

/**
 * At least one row by type, so that `request[0]` can be read without a check.
 */
type CommentRequest = [CommentRow, ...CommentRow[]]

/** The submit button of a declaring form, which first asks for the comments that are missing. */
export function DeclareShiftsSubmitBar(props: DeclareShiftsSubmitBarProps) {
  const { editMode = false, initialData, shifts, isValid, requireCommentsWhenModified, groupComments } = props
  const { t } = useI18n('components.declarations.declare-shifts')
  const store = useStore()
  const form = useEnclosingForm('DeclareShiftsSubmitBar')
  // A queue: the first request is the one in the dialog, and an empty list means that there is no
  // dialog.
  const [requests, setRequests] = useState<readonly CommentRequest[]>([])
  const [request] = requests

  function findRequests(): CommentRequest[] {
    if (!requireCommentsWhenModified) return []
    // Reading from the store at the click, instead of subscribing, spares this bar a render at
    // each keystroke.
    const entered = store.get(form.atoms.formDataSelector) as DeclareShiftsData
    // Both the validity check and the comparison below go by the settled data, not by what was
    // entered.
    const data = settleAbsences(entered, initialData)
    // a mistake is mended before anybody asks what was the matter
    if (form.findMistake('shifts') || !isValid(data)) return []
    const rows = shifts.flatMap((shift): CommentRow[] => {
      const row = data.shifts[shift.id]
      // A comment of only spaces is trimmed to nothing and counts as missing.
      if (!row || row.is_skipped || row.comments?.trim()) return []
      const isChanged = isModified(row, initialData.shifts[shift.id])
      return isChanged ? [{ shift, name: `shifts.${shift.id}.comments` }] : []
    })
    if (!groupComments) return rows.map((row) => [row])
    // A group comes into being with its first row, so none is empty and the cast holds. Changed
    // shifts at locations 7, 3 and 7 give two requests: first the one of location 3 with one row,
    // then the one of location 7 with two.
    const groups = Object.values(groupBy(rows, ({ shift }) => shift.location_id)) as CommentRequest[]
    return sortBy(groups, [([{ shift }]) => shift.location_id])
  }

  function handleClick(event: ActionEvent) {
    const missing = findRequests()
    if (!missing.length) return
    event.preventDefault()
    setRequests(missing)
  }

  function handleComment() {
    setRequests(requests.slice(1))
    // `requests` is still the list of this render, so a length of 1 means that the last request
    // was just answered. Of two requests, the first answer only shortens the queue and the second
    // one submits.
    if (requests.length === 1) void form.handleSubmit()
  }

  return (
    <>
      <FormActions
        submit={{ icon: 'paper-plane', label: t(editMode ? 'submit-edit' : 'submit'), onClick: handleClick }}
      />
      {request && (
        <RequiredComment
          key={request[0].name}
          request={request}
          isGrouped={groupComments}
          onSubmit={handleComment}
          onClose={() => setRequests([])}
        />
      )}
    </>
  )
}

interface RequiredCommentProps {
  request: CommentRequest
  isGrouped?: boolean
  onSubmit: () => void
  onClose: () => void
}

function RequiredComment({ request, isGrouped, onSubmit, onClose }: RequiredCommentProps) {
  const { t } = useI18n('components.declarations.declare-shifts.require-comments')
  const { formatDate } = useLocale()
  // The first row can speak for the whole request: the rows of a group share its location, and an
  // ungrouped request has no other row.
  const [{ shift }] = request
  const location = useSyncModel('locations', shift.location_id)
  const message = t(isGrouped ? 'location' : 'shift', {
    count: request.length,
    location: getLocationTitle(location),
    date: formatDate(shift.date),
  })
  return (
    <DeclarationCommentsDialog
      required
      names={request.map(({ name }) => name)}
      message={message}
      onSubmit={onSubmit}
      onClose={onClose}
    />
  )
}
