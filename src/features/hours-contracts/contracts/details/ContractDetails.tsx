/*
 * Lays out everything about one contract as sections of a details editor: properties, newest file,
 * invitations, signing actions, edit form and deletion. Sections without data are left out, so a
 * contract with no versions shows neither the list of files nor a viewer. The audit trail button
 * and the signing log sit with the actions. SyncStatusButton stands below the properties and
 * refetches the page data after asking for the signing status.
 */
import { postAction } from '@/core/actions/postAction'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Contract } from '@/domain/records/contracts'
import { DetailsEditor } from '@/shell/detailsEditor/DetailsEditor'
import { DeleteModelDetailsSection, DetailsEditorSection } from '@/shell/detailsEditor/sections'
import { useSyncAndRefetch } from '@/shell/routes/useSyncAndRefetch'
import { ActionButton } from '@/ui/actions/ActionButton'
import { PdfViewer } from '@/ui/pdf/PdfViewer'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Code } from '@/ui/primitives/text/Code'
import { EditContractForm } from '../form/EditContractForm'
import { ContractActionsView } from './ContractActionsView'
import { ContractInvitationsView } from './ContractInvitationsView'
import { ContractProperties } from './ContractProperties'
import { ContractVersions } from './ContractVersions'
import { hasAuditTrail, useAuditTrailAction } from './useAuditTrailAction'

/**
 * The sections above the deletion share this value, which keeps them in one group.
 */
const group = 'a'

/** All there is to know of a contract, with its newest file. */
export function ContractDetails({ contract }: { contract: Contract }) {
  const { t, word } = useI18n('modules.contracts.details')
  // Called for every contract, since a hook can't depend on a condition. Whether its button
  // appears is decided further down by hasAuditTrail.
  const auditTrail = useAuditTrailAction(contract)
  // The relations may be missing from the record, and the defaults make that equal to an empty
  // list. They replace undefined only, not null. The log is shown here just when there are
  // actions; without them ContractProperties shows it under the signing status, so it never
  // appears twice.
  const { versions = [], invitations = [], actions = [], signing_adapter_log: log } = contract
  // This takes the last element, so it relies on the versions being ordered from old to new. An
  // empty list gives undefined, which hides both parts that depend on a file.
  const newest = versions.at(-1)
  return (
    <DetailsEditor>
      <DetailsEditorSection id="overzicht" title={word('overview')} icon="clipboard-list" group={group}>
        <ContractProperties contract={contract} />
        {newest && (
          <ContentSection title={t('versions')}>
            <ContractVersions contract={contract} />
          </ContentSection>
        )}
        <SyncStatusButton contract={contract} />
      </DetailsEditorSection>
      {newest && (
        <DetailsEditorSection
          id={`v${newest.order}`}
          title={t(`version.${newest.type}`)}
          icon="file-pdf"
          group={group}
        >
          <PdfViewer fileId={newest.file_id} a4 defaultLayout />
        </DetailsEditorSection>
      )}
      {invitations.length > 0 && (
        <DetailsEditorSection id="uitnodigingen" title={t('invitations')} icon="envelope" group={group}>
          <ContractInvitationsView invitations={invitations} />
        </DetailsEditorSection>
      )}
      {actions.length > 0 && (
        <DetailsEditorSection id="acties" title={t('actions')} icon="history" group={group}>
          <ContractActionsView actions={actions} />
          {hasAuditTrail(contract) && (
            <Flex>
              <ActionButton action={auditTrail} />
            </Flex>
          )}
          {log && (
            <Code block maintainSpaces>
              {log}
            </Code>
          )}
        </DetailsEditorSection>
      )}
      {/* what can be changed follows from its type, which may be deleted */}
      {contract.type && (
        <DetailsEditorSection id="wijzigen" title={word('edit')} icon="pencil" group={group} transparent>
          <EditContractForm contract={contract} />
        </DetailsEditorSection>
      )}
      <DeleteModelDetailsSection
        model={contract}
        resource="contracts"
        onDeleted={() => staffRoutes.administration.contracts.index}
      />
    </DetailsEditor>
  )
}

/** Asks an outside signing service how far it is; our own tells it by itself. */
function SyncStatusButton({ contract: { id, signing_method } }: { contract: Contract }) {
  const { t } = useI18n('modules.contracts.details')
  const { showSuccess } = useActionSteps()
  const syncAndRefetch = useSyncAndRefetch()
  // This return has to stay below the hooks, so that they run in the same order on every render. A
  // contract without a signing method has no service to ask, so it gets no button either.
  if (!signing_method || signing_method.adapter === 'Dovrania') return null

  async function syncStatus() {
    // The steps run in order: if the request rejects, the success message and the refetch are both
    // skipped.
    await postAction('sync_contract_signing_status', { contract_id: id })
    showSuccess(t('sync-signing-status.success'))
    // Awaited as well, so the promise that the button gets from syncStatus settles only after the
    // refetch.
    await syncAndRefetch()
  }

  // Only the contract id goes to the server; the method and its adapter merely decide whether the
  // button is there.
  return (
    <Flex padding={2}>
      <ActionButton
        plain
        action={{
          key: 'sync-status',
          icon: 'refresh',
          label: t('sync-signing-status.label'),
          onAction: syncStatus,
        }}
      />
    </Flex>
  )
}
