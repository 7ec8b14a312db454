/*
 * Renders the inputs of a job and, where the store has a worker to show it as, a live preview
 * beside them. It owns no form: the fields read and write the data of the form around it, under an
 * optional name, and the preview reads that same data. Client and location depend on each other,
 * so choosing a client also settles the location, and the location field appears only once there
 * is a client. Within shift creation those fields are left out, along with the role and the choice
 * to have shifts.
 */
import styled from '@emotion/styled'
import { useCallback } from 'react'
import { FindWorkPreviewProvider } from '@/blocks/find-work/FindWorkPreviewProvider'
import { useI18n } from '@/core/i18n/useI18n'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { Client, Location } from '@/domain/records/people'
import type { Job } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useClientWithLocation } from '@/domain/select/useClientWithLocation'
import { useHasShifts } from '@/domain/shifts/useHasShifts'
import { useRandomModel } from '@/domain/store/useRandomModel'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { mediaFrom } from '@/ui/layout/breakpoints'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { RichTextInput } from '@/ui/richText/RichTextInput'
import { space } from '@/ui/theme/styles'
import { JobPreviewFromForm } from './JobPreviewFromForm'

interface JobFormFieldsProps {
  /** Whom the job is for, when that is settled. */
  client?: Client | null
  /** The one that is edited. */
  job?: Job
  /** Where the job stands in the form's data; by default it is all of it. */
  name?: string
  /** The job is made along with shifts, which settle its role, client and location. */
  withinShiftCreation?: boolean
}

const namespace = 'modules.jobs.form'

/** The fields of a job, for the form around them, with how workers will see it. */
export function JobFormFields({ client, job, name, withinShiftCreation = false }: JobFormFieldsProps) {
  const { t } = useI18n(namespace)
  // Without a worker the preview column is dropped and the fields are rendered alone.
  const anyWorker = useRandomModel('workers')
  // The name scope and the preview further down must get the same name, or the preview would
  // describe other data than the fields edit. Hiding the client field for a given client doesn't
  // set client_id; the form's initial data has to hold it, or the location field stays hidden.
  const fields = (
    <FieldNameScope name={name}>
      <FormSection>
        <TranslatableField name="title">
          <TextInput />
        </TranslatableField>
        <FormField name="internal_title" info={t('info.internal-title')} optional>
          <TextInput />
        </FormField>
        {!withinShiftCreation && (
          <>
            <FieldRow>
              <CanHaveShiftsField job={job} />
              <FormField name="role_id" optional>
                <ResourceSelect resource="roles" nullable keepsFirst />
              </FormField>
            </FieldRow>
            <FieldRow>
              {!client && (
                <FormField name="client_id" optional>
                  <ClientSelect />
                </FormField>
              )}
              <LocationField />
            </FieldRow>
          </>
        )}
        <FormField name="cost_center" info={t('cost_center.info')} optional>
          <TextInput />
        </FormField>
      </FormSection>
      <AttributeSection model="Job" name="custom_attributes" />
      <FormSection title={t('sections.content')} icon="align-left">
        <TranslatableField name="short_description" optional>
          <TextArea />
        </TranslatableField>
        <TranslatableField name="description" optional>
          <RichTextInput />
        </TranslatableField>
      </FormSection>
    </FieldNameScope>
  )
  return (
    <Columns data-wide>
      <Column>{fields}</Column>
      {anyWorker && (
        <PreviewColumn>
          <FindWorkPreviewProvider worker={anyWorker}>
            <JobPreviewFromForm name={name} />
          </FindWorkPreviewProvider>
        </PreviewColumn>
      )}
    </Columns>
  )
}

/** A job that has shifts keeps them. */
function CanHaveShiftsField({ job }: Pick<JobFormFieldsProps, 'job'>) {
  const { t } = useI18n(namespace)
  // There is nothing to look up for a new job or for one that can't have shifts, so no id is
  // passed. The result is more than yes or no: while it is unknown the choice is read-only without
  // explanation, true adds the lock and the text, and only false opens it.
  const isLocked = useHasShifts('job_id', job?.can_have_shifts ? job.id : undefined)
  return (
    <FormField
      name="can_have_shifts"
      info={isLocked && t('fields-are-locked')}
      infoIcon={isLocked ? 'lock' : undefined}
    >
      <YesNoSelect
        yesLabel={t('can-have-shifts.yes')}
        noLabel={t('can-have-shifts.no')}
        readOnly={isLocked !== false}
      />
    </FormField>
  )
}

/**
 * Empty fields may hold null, so users of this have to allow for it.
 */
const useOptionalId = (name: string) => useFieldValue<RecordId | null>(name)

function ClientSelect() {
  // Changing the client goes through this hook because it writes the location too. From client 1
  // with location 11, choosing client 2 sets the location to null, and going back to client 1
  // restores 11.
  const [clientId, changeClient] = useClientWithLocation('client_id', 'location_id', null)
  return (
    <ResourceSelect name="client_id" resource="clients" nullable value={clientId} onChange={changeClient} />
  )
}

function LocationField() {
  const [clientId] = useOptionalId('client_id')
  // The filter keeps its identity until the client changes. It has to stand above the early
  // return, as hooks must run in the same order on each render.
  const isOfClient = useCallback(({ client_id }: Location) => client_id === clientId, [clientId])
  // Without a client there is no set of locations to choose from.
  if (!clientId) return null
  return (
    <FormField name="location_id" optional>
      <ResourceSelect resource="locations" filter={isOfClient} nullable />
    </FormField>
  )
}

/**
 * The zero minimum lets a column become narrower than its content, so a long word or wide input
 * can't stretch the grid. From the large breakpoint the split is two to one: of 1200 pixels left
 * after the gap, the fields get 800 and the preview 400.
 */
const Columns = styled.div`
  display: grid;
  grid-template-columns: minmax(0, 1fr);
  gap: ${space(2)};

  ${mediaFrom('lg')} {
    grid-template-columns: minmax(0, 8fr) minmax(0, 4fr);
  }
`

/**
 * Also the base of the preview column, which adds its sticky behavior to this stacking.
 */
const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
`

/** Beside the fields it stays in sight while someone writes the texts at the end. */
const PreviewColumn = styled(Column)`
  ${mediaFrom('lg')} {
    position: sticky;
    top: 0;
    align-self: start;
    max-height: calc(100dvh - 11rem);
    overflow: hidden auto;
  }
`
