/*
 * Asks which of the client's contacts belong to a placement and takes the description and the
 * notes for worker and client. It keeps no state: the fields are bound by name to the form around
 * it, so that form has to have them in its data. The form for a new placement and the one for
 * changing it both use it, each passing the client and the locations that are chosen at that
 * moment.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import type { Client, Location } from '@/domain/records/people'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { Grid } from '@/ui/primitives/layout/Grid'

/**
 * The client is required, so both forms leave the section out as long as they have none.
 */
interface PlacementCommunicationSectionProps {
  client: Client
  /** None means all of the client's. */
  locations: readonly Location[]
}

/** Whom a worker turns to at the client, and what each of them should know. */
export function PlacementCommunicationSection({ client, locations }: PlacementCommunicationSectionProps) {
  const { t, word } = useI18n('modules.placements.communication')
  // The contact field holds the user ids of the contacts, as valueAttribute says, and not the ids
  // of the contact records.
  return (
    <FormSection sub title={word('communication')} icon="message">
      <FormField name="client_contact_user_ids" optional>
        <ClientContactSelect client={client} locations={locations} valueAttribute="user_id" multiple />
      </FormField>
      <Grid columns={1} lg={3} inline>
        <FormField name="description" info={t('info.description')} optional>
          <TextArea />
        </FormField>
        <FormField name="notes_for_worker" optional>
          <TextArea />
        </FormField>
        <FormField name="notes_for_client" optional>
          <TextArea />
        </FormField>
      </Grid>
    </FormSection>
  )
}
