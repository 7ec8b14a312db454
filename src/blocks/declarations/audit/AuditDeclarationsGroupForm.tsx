/*
 * The shifts from the options feed three things at once: the form's state, the rows on screen and
 * the submit button. Shifts are split into week blocks, then flattened with their headings into
 * one list, so that a single scroller can hold them all. The children become the first row and
 * scroll away with the rest, while the button stays below the list.
 */
import { type ReactNode, useMemo } from 'react'
import { formatHours } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { Form } from '@/ui/forms/Form'
import { FormFooter } from '@/ui/forms/FormFooter'
import { Heading } from '@/ui/primitives/text/Heading'
import { AuditDeclarationRow } from './AuditDeclarationRow'
import { AuditRows, RowWidth } from './AuditRows'
import { AuditSubmitButton } from './AuditSubmitButton'
import { listWeekBlocks } from './auditForm'
import { type AuditFormOptions, useAuditForm } from './useAuditForm'

interface AuditDeclarationsGroupFormProps extends AuditFormOptions {
  showWorker: boolean
  showLocation: boolean
  /** Above the shifts. */
  children?: ReactNode
}

/** Approves, corrects or skips shifts, and sends that all at once. */
export function AuditDeclarationsGroupForm({
  showWorker,
  showLocation,
  children,
  ...options
}: AuditDeclarationsGroupFormProps) {
  const { shifts, onChanged } = options
  const { word } = useI18n()
  const form = useAuditForm(options)
  const blocks = useMemo(() => listWeekBlocks(shifts), [shifts])
  // A heading is added only when there are several weeks: weeks 10 and 11 give heading, shifts,
  // heading, shifts, while for a single week compact drops the false entry.
  const rows = blocks.flatMap(({ key, week, hours, shifts: own }) =>
    compact([
      blocks.length > 1 && {
        key: `week-${key}`,
        render: () => (
          <Heading element="h4" icon="calendar-week" margin={[3, 0, 1]}>
            {word('weeknumber', { week })} ({word('x-hours', { hours: formatHours(hours) })})
          </Heading>
        ),
      },
      ...own.map((shift) => ({
        key: shift.id,
        // The name is the path of this shift's values in the form data, by id and not by position:
        // shift 3 stands at "shifts.3".
        render: () => (
          <AuditDeclarationRow
            name={`shifts.${shift.id}`}
            shift={shift}
            showWorker={showWorker}
            showLocation={showLocation}
            onChanged={onChanged}
          />
        ),
      })),
    ]),
  )
  return (
    <Form form={form} flex>
      <AuditRows rows={[{ key: 'header', render: () => children }, ...rows]} />
      <RowWidth>
        <FormFooter fullWidth={false}>
          <AuditSubmitButton shifts={shifts} />
        </FormFooter>
      </RowWidth>
    </Form>
  )
}
