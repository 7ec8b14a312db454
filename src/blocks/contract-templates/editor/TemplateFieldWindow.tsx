/*
 * Puts TemplateFieldForm in a modal window that takes its title and icon from the field's type.
 * The form's cancel button and the modal's own closing both end in onCancel with the completeness
 * of the field as given, so the caller needn't know which was used.
 */
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { toIconName } from '@/ui/icons/toIconName'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { TemplateFieldForm, type TemplateFieldFormProps } from './TemplateFieldForm'
import { isTemplateFieldComplete } from './templateFields'

/** The window with a field's settings; closing it any other way is cancelling. */
export function TemplateFieldWindow(props: TemplateFieldFormProps) {
  const { field, onCancel } = props
  const title = useEnumLabel(SigningTemplateFieldType)(field.type)
  const { icon } = SigningTemplateFieldType.enum[field.type]
  return (
    <Modal onClose={() => onCancel(isTemplateFieldComplete(field))}>
      <Window size="md" title={title} icon={toIconName(icon)}>
        <TemplateFieldForm {...props} />
      </Window>
    </Modal>
  )
}
