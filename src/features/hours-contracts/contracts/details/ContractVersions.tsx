/*
 * Lists the versions of a contract as cards, each with its file to download. Without an audit
 * trail a click on the card downloads the file; with one, the card gets a button for the file and
 * another for the audit trail.
 */
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { ContractSigningStatus, ContractVersionType } from '@/domain/enums/contracts'
import type { Contract, ContractVersion } from '@/domain/records/contracts'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { toIconName } from '@/ui/icons/toIconName'
import { hasAuditTrail, useAuditTrailAction } from './useAuditTrailAction'

/** The files of a contract: as it was drawn up, and as it was signed. */
export function ContractVersions({ contract }: { contract: Contract }) {
  const t = useBundleTranslator('modules.contracts.details')
  const { formatDateTime } = useLocale()
  const translateEnum = useTranslateEnum()
  const openFile = useOpenFile()
  const auditTrail = useAuditTrailAction(contract)
  const download = ({ file_id }: ContractVersion) => openFile(file_id, true)
  // Returns only the interactive props of a card, which are spread into its item. A card has
  // either buttons or a click of its own, never both. The audit trail belongs to the contract, so
  // every card offers the same one.
  const describe = (version: ContractVersion) =>
    hasAuditTrail(contract)
      ? {
          buttonActions: [
            {
              key: 'download-pdf',
              icon: 'file-signature',
              label: t('download-pdf'),
              onAction: () => download(version),
            } as const,
            auditTrail,
          ],
        }
      : { onClick: () => download(version) }
  // Missing versions count as an empty list. A type without a known icon falls back to the
  // question mark, and only a fully signed version gets the primary color.
  return (
    <CardList
      margin={0}
      items={(contract.versions ?? []).map((version) => ({
        id: version.id,
        title: translateEnum(ContractSigningStatus, version.type),
        color: version.type === 'FullySigned' ? 'primary' : 'muted',
        icon: toIconName(ContractVersionType.enum[version.type]?.icon) ?? 'question',
        meta: [{ key: 'created_at', icon: 'calendar', label: formatDateTime(version.created_at) }],
        ...describe(version),
      }))}
    />
  )
}
