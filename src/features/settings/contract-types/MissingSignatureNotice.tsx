/*
 * Warns inside the form about parties that cannot sign with the current template fields. Parties,
 * template and fields are read from the form's data, and canSign judges each party against the
 * fields. The notice only informs: it does not stop the form from being saved.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import type { ContractType } from '@/domain/records/contracts'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useFormData } from '@/ui/forms/useFormData'
import { canSign } from '@/ui/pdf/signing/fieldRules'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'

/** Who changes the parties or the template may save without a look at its fields; contracts then stop coming. */
export function MissingSignatureNotice() {
  const { t } = useI18n('modules.contracts.types.form')
  const nameParty = useEnumLabel(ContractParty)
  const hasTemplate = Boolean(useFormData<ContractType['template_file_id']>('template_file_id'))
  const parties = useFormData<ContractType['parties'] | null>('parties') ?? []
  const fields = useFormData<ContractType['template_fields'] | null>('template_fields')
  const lacking = parties.filter((party) => !canSign(party, fields))
  // Without a template there is nothing to place a signature on, so the notice waits for one. No
  // parties means none that lack a signature.
  if (!hasTemplate || !lacking.length) return null
  return (
    <InfoMessage
      iconColor="warning"
      message={t('parties-without-signature', { parties: lacking.map(nameParty).join(', ') })}
    />
  )
}
