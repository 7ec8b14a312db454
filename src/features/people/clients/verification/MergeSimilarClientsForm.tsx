/*
 * Lists the clients that look like the given one and lets staff pick the one it goes up in. The
 * matches are computed once per render and feed the count, the list, the choices and the initial
 * values, so a client that did not match cannot be picked here. Submitting does not merge at once:
 * it first opens a dialog with a MergePlan, and the server action runs only after a clear yes.
 * After that, the page of the merged client opens.
 */
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { ClientMerge } from '@/domain/actions/clients'
import { formatAddress } from '@/domain/address/format'
import { getLocationName } from '@/domain/labels/locationName'
import { useNameOfClient } from '@/domain/labels/namesakes'
import type { Client, Location } from '@/domain/records/people'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useClientWithLocation } from '@/domain/select/useClientWithLocation'
import { Button } from '@/ui/buttons/Button'
import { useDialog } from '@/ui/dialogs/useDialog'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List } from '@/ui/lists/List'
import { Callout } from '@/ui/primitives/notices/Callout'
import { MergePlan } from './MergePlan'
import type { SimilarClient } from './similarClients'
import { useSimilarClients } from './useSimilarClients'

interface MergeSimilarClientsFormProps {
  /** Goes up in another one. */
  client: Client
  /**
   * Used three times: its point serves to find clients nearby, its id is sent as from_location_id,
   * and its presence decides whether a target location is asked for.
   */
  location?: Location | null
  /** For whoever says that it is another business. */
  onNo?: () => void
}

/**
 * As the action takes it, but with an optional target: with several matches the form starts
 * without one.
 */
type MergeFields = Omit<ClientMerge, 'to_client_id'> & Partial<Pick<ClientMerge, 'to_client_id'>>

/**
 * Covers just the two fields that staff can choose; prepareMerge fills in the ids of the client
 * that goes up. The location may be null or left out, because a merge without a target location is
 * allowed.
 */
const schema = z.object({ to_client_id: z.number(), to_location_id: z.number().nullish() })

/**
 * Shared by the three components here; MergePlan takes its texts from the "confirm" part below it.
 */
const namespace = 'modules.clients.merge-similar-clients'

/** Offers to merge a client into one that may be the same business. */
export function MergeSimilarClientsForm({ client, location, onNo }: MergeSimilarClientsFormProps) {
  const { t, word } = useI18n(namespace)
  const similarClients = useSimilarClients({ client, location })
  const { showDialog, dialogPortal } = useDialog()
  const mergeClients = useServerAction({
    action: 'merge_similar_clients',
    deserialize: true,
    toastMessage: t('merged'),
    // Takes the first of the returned records as the client to show. If the list is empty, merged
    // is undefined and no route is built from it.
    redirectTo: ({ records: [merged] }) => merged && staffRoutes.clients.show(merged.id).$,
  })

  /** There is no way back, so it first says what becomes of everything. */
  async function handleSubmit({ to_client_id, ...merge }: MergeFields) {
    // Narrows the optional target to a number. Without one no dialog opens and nothing is sent.
    if (!to_client_id) return
    // The rest object still holds from_client_id and both location ids, so the plan shows the same
    // values that are sent afterwards. Enter is disabled as a way to confirm, so that a stray key
    // press does not start the merge.
    const isSure = await showDialog({
      title: t('confirm.title'),
      message: (
        <MergePlan
          client={client}
          toClientId={to_client_id}
          fromLocationId={merge.from_location_id}
          toLocationId={merge.to_location_id}
        />
      ),
      buttons: [
        { key: 'merge', label: t('merge'), icon: 'code-merge', variant: 'danger', value: true },
        { key: 'cancel', label: word('cancel'), variant: 'muted', value: false },
      ],
      disableEnterToConfirm: true,
    })
    // Compares strictly with true, which only the merge button carries; false from the cancel
    // button, or a dialog that ends without a value, sends nothing. The target was split off above
    // and is put back here.
    if (isSure === true) await mergeClients({ ...merge, to_client_id })
  }

  // TargetFields has no access to this object through its props; it reaches the values by their
  // names, to_client_id and to_location_id, so those must stay equal to the keys of MergeFields.
  const form = useForm<MergeFields>({
    initialData: prepareMerge(client, location, similarClients),
    validation: schema,
    onSubmit: handleSubmit,
  })
  return (
    <Form form={form}>
      <Callout
        icon="exclamation-circle"
        variant="warning"
        title={t('title')}
        message={t('intro', { count: similarClients.length })}
      />
      <SimilarClientsList similarClients={similarClients} />
      <FormSection sub transparent padding={0}>
        <TargetFields similarClients={similarClients} hasLocation={Boolean(location)} />
      </FormSection>
      <FormActions padding={0} submit={{ icon: 'code-merge', label: t('merge') }}>
        {onNo && <Button plain icon="plus-square" label={t('dont-merge')} onClick={onNo} />}
      </FormActions>
      {dialogPortal}
    </Form>
  )
}

/** With one similar client there is nothing to choose. */
function prepareMerge(
  client: Client,
  location: Location | null | undefined,
  similarClients: readonly SimilarClient[],
): MergeFields {
  // For [A] the rest is empty and A is filled in beforehand. For [A, B] the rest is [B], so
  // nothing is filled in and staff must choose. For an empty list the first one is undefined,
  // which also leaves the target open.
  const [only, ...others] = similarClients
  const match = others.length ? undefined : only
  // A client that matched by name alone carries no location, so its to_location_id stays undefined
  // even when the client itself is filled in.
  return {
    from_client_id: client.id,
    from_location_id: location?.id,
    to_client_id: match?.client.id,
    to_location_id: match?.location?.id,
  }
}

function SimilarClientsList({ similarClients }: { similarClients: readonly SimilarClient[] }) {
  const { t } = useI18n(namespace)
  const nameOfClient = useNameOfClient()
  // The client id can serve as key because findSimilarClients returns each client once. A client
  // that matched on both name and place gets two labels; the location and its address appear only
  // when a nearby location was found.
  return (
    <List
      rounded
      items={similarClients.map(({ client, location, matchOn }) => ({
        key: client.id,
        ...modelIcons.client,
        title: nameOfClient(client),
        linkTo: staffRoutes.clients.show(client.id).$,
        labels: matchOn.map((reason) => ({ key: reason, icon: 'copy', label: t(`match.${reason}`) })),
        meta: location && [
          { key: 'location', icon: modelIcons.location.icon, label: getLocationName(location) },
          location.address && {
            key: 'address',
            icon: 'map-marker-alt',
            label: formatAddress(location.address),
          },
        ],
      }))}
    />
  )
}

interface TargetFieldsProps {
  similarClients: readonly SimilarClient[]
  /** Who stopped signing up before the first location has none to take along. */
  hasLocation: boolean
}

function TargetFields({ similarClients, hasLocation }: TargetFieldsProps) {
  const { t } = useI18n(namespace)
  // The hook is given both field names, since the location on offer depends on the client. The
  // select below therefore takes its value and its change handler from here.
  const [clientId, changeClient] = useClientWithLocation('to_client_id', 'to_location_id', null)
  // The location is asked for only once a client is chosen, as LocationSelect needs its id, and
  // only if the client that goes up has a location to bring along. Left empty, that location moves
  // to the other client as it is, which is also what MergePlan then says.
  return (
    <>
      <FormField name="to_client_id" label={t('to-client.label')}>
        <ResourceSelect
          resource="clients"
          ids={similarClients.map(({ client }) => client.id)}
          value={clientId}
          onChange={changeClient}
        />
      </FormField>
      {clientId && hasLocation && (
        <FormField name="to_location_id" label={t('to-location.label')} info={t('to-location.info')} optional>
          <LocationSelect
            clientId={clientId}
            showAddress
            nullable
            placeholder={t('to-location.placeholder')}
          />
        </FormField>
      )}
    </>
  )
}
