/*
 * Edits conditions whose value is true or false, through one toggle with two labels. The first
 * label stands for true and the second for false, so the editors that pass them must keep that
 * order. A contract condition has no value to edit and draws nothing.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { OperatorToggle } from '../OperatorToggle'
import type { ValueEditorProps } from './valueEditor'

function YesNoFilterEditor({
  option,
  item,
  onChange,
  labels,
}: ValueEditorProps & { labels: [string, string] }) {
  // A value that is still undefined equals neither option.
  return (
    <OperatorToggle<unknown>
      aria-label={option.label}
      options={[
        { value: true, label: labels[0] },
        { value: false, label: labels[1] },
      ]}
      value={item.value}
      onChange={(value) => onChange({ ...item, value })}
    />
  )
}

/**
 * The hint goes by the type of the value and not by its truth, so a chosen false hides it too.
 */
export function BooleanFilterEditor(props: ValueEditorProps) {
  const t = useBundleTranslator('filters.operators.Boolean')
  return (
    <>
      <YesNoFilterEditor {...props} labels={[t('true'), t('false')]} />
      {/* the toggle is empty until then */}
      {typeof props.item.value !== 'boolean' && <SmallText muted>{t('choose')}</SmallText>}
    </>
  )
}

export function DocumentFilterEditor(props: ValueEditorProps) {
  const t = useBundleTranslator('filters.operators.Document')
  const documentType = props.option.label
  return <YesNoFilterEditor {...props} labels={[t('true', { documentType }), t('false', { documentType })]} />
}

/** The condition itself asks for such a contract. */
export const ContractFilterEditor = () => null
