/*
 * Asks who signs for the agency and whether that happens automatically. The values are read from
 * the surrounding form, so the fields react to each other at once: the signature and initials
 * pickers are drawn only while automatic signing is on. A change of signer gives a warning as long
 * as a stored signature or initials could still belong to the previous one.
 */
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { StaffUserSelect } from '@/domain/select/StaffUserSelect'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { SignaturePicker } from './SignaturePicker'

/** Who signs for the agency, and whether that goes by itself. */
export function PlatformSigningSettings() {
  const { t } = useI18n('modules.signing.dovrania.private-settings')
  const [signerId] = useFieldValue<RecordId | null | undefined>('tenant_user_id')
  // Holds the signer from the first render and ignores later changes. If it was 3 and becomes 4
  // while a signature is chosen, the warning shows; back at 3 it goes. Without a signer at the
  // start there is no earlier owner, so no warning.
  const [signerBefore] = useState(signerId)
  const [signsByItself] = useFieldValue<boolean | null | undefined>('enable_tenant_self_sign')
  const [signatureId] = useFieldValue<RecordId | null | undefined>('tenant_signature_id')
  const [initialsId] = useFieldValue<RecordId | null | undefined>('tenant_initials_signature_id')
  // contracts would be signed in one colleague's name with the signature of another
  const mayBeOfAnother =
    signsByItself && signerId && signerBefore && signerId !== signerBefore && (signatureId || initialsId)
  return (
    <>
      <FormField
        name="tenant_user_id"
        label={t('tenant-user-id.label')}
        info={mayBeOfAnother && t('tenant-user-id.changed')}
      >
        <StaffUserSelect />
      </FormField>
      <FormField name="enable_tenant_self_sign" label={t('enable-tenant-self-sign.label')}>
        <YesNoSelect yesLabel={t('enable-tenant-self-sign.yes')} noLabel={t('enable-tenant-self-sign.no')} />
      </FormField>
      {signsByItself && (
        <>
          <FormField name="tenant_signature_id" info={!signatureId && t('without.signature')} optional>
            <SignaturePicker />
          </FormField>
          <FormField name="tenant_initials_signature_id" info={!initialsId && t('without.initials')} optional>
            <SignaturePicker type="Initials" />
          </FormField>
        </>
      )}
    </>
  )
}
