/*
 * Builds a menu action for a contract's audit trail. An existing file is opened straight away;
 * otherwise the server is asked to make one, the store is synced and the file from the answer is
 * opened.
 */
import { postActionForRecords } from '@/core/actions/postAction'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { Contract } from '@/domain/records/contracts'
import { useOpenFile } from '@/ui/files/useOpenFile'

/** Whether the contract's signing service can tell who signed when. */
export const hasAuditTrail = ({ versions, signing_method }: Contract): boolean =>
  versions?.at(-1)?.type === 'FullySigned' &&
  Boolean(signing_method && SigningAdapter.enum[signing_method.adapter]?.providesAuditTrail)

/** Opens the report of who signed when; it is made once, when first asked for. */
export function useAuditTrailAction(contract: Contract) {
  const t = useBundleTranslator('modules.contracts.details')
  const openFile = useOpenFile()
  const { syncStore, waitForAnswer } = useActionSteps()

  async function openAuditTrail() {
    const { id, audit_trail_file_id } = contract
    // A contract that already carries a file id ends here, so no second report is requested.
    if (audit_trail_file_id) return openFile(audit_trail_file_id)
    const making = postActionForRecords('create_contract_audit_trail_pdf', { contract_id: id })
    const [file] = await waitForAnswer(making)
    // Syncing comes before opening, so that the contract in the store can pick up its new file
    // before the next click.
    await syncStore()
    // An answer without a file opens nothing.
    if (file) await openFile(file.id)
  }

  return {
    key: 'download-audit-trail',
    icon: 'file-shield',
    label: t('download-audit-trail'),
    onAction: openAuditTrail,
  } as const
}
