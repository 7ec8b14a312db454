/*
 * Edits the draft of one custom attribute, showing the fields that suit its type. The parent owns
 * the draft: each edit goes up through onChange as a whole definition and returns as a prop, while
 * the buttons only report that the user confirmed or cancelled. The number and choice fields send
 * partial changes, which are merged on the way; TypeField sends a full definition, since it also
 * has to take fields away. A missing maximum length or policy is shown as a default, but enters
 * the draft only when the user changes it.
 */
import { omit, pick } from 'es-toolkit'
import { useRef } from 'react'
import { AttributeType } from '@/core/enums/attributes'
import { useI18n } from '@/core/i18n/useI18n'
import { ModelAttributePolicy } from '@/domain/attributes/policies'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Button } from '@/ui/buttons/Button'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FieldErrorLine } from '@/ui/forms/validation/FieldErrorLine'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { ListInput } from '@/ui/inputs/lists/ListInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableInput } from '@/ui/inputs/translations/TranslatableInput'
import type { NumberLimits } from '@/ui/inputs/typing/numberText'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { useChoiceDeletion } from './attributeDeletion'
import { useTypeChange } from './attributeTypeChange'
import { WorkerPriceNotice } from './WorkerPriceNotice'

interface AttributeDefinitionFormProps {
  definition: AttributeDefinition
  /** Asks for the label that was left out. */
  lacksLabel: boolean
  /**
   * Gets the complete definition, not just the changed fields.
   */
  onChange: (definition: AttributeDefinition) => void
  /**
   * Carries no definition, so the parent has to use the last one it got through onChange.
   */
  onConfirm: () => void
  onCancel: () => void
}

/**
 * Serves as the upper bound for a text's maximum length and as the value shown when none is set.
 */
const longestText = 255

/**
 * Takes the form of a validation error, so that the usual error line can show it; the compiler
 * checks the key against the known messages.
 */
const missingLabel = { message: '@too_small.string' satisfies ValidationMessageKey }

/** All that can be said of one custom attribute. */
export function AttributeDefinitionForm({
  definition,
  lacksLabel,
  onChange,
  onConfirm,
  onCancel,
}: AttributeDefinitionFormProps) {
  const { t, word } = useI18n('settings.attributes')
  const { type } = definition
  // Merges over the definition of the current render. Two calls from the same render would both
  // start from that one, and the later would undo the earlier, so fields that change together
  // belong in one call. A merge can't drop a key either, which is why TypeField gets onChange
  // itself.
  const change = (changes: Partial<AttributeDefinition>) => onChange({ ...definition, ...changes })
  return (
    <Flex vertical gap={2}>
      <FieldLayout label={t('label')} error={lacksLabel && <FieldErrorLine error={missingLabel} />}>
        <TranslatableInput autoFocus value={definition.label} onChange={(label) => change({ label })} />
      </FieldLayout>
      <TypeField definition={definition} onChange={onChange} />
      {type === 'text' && (
        <FieldLayout label={t('maxLength')}>
          <NumberInput
            min={1}
            max={longestText}
            precision={0}
            value={definition.maxLength ?? longestText}
            onChange={(maxLength) => change({ maxLength })}
          />
        </FieldLayout>
      )}
      {type === 'number' && <NumberFields definition={definition} onChange={change} />}
      {(type === 'enum' || type === 'enumMultiple') && (
        <ChoicesField definition={definition} onChange={change} />
      )}
      <FieldRow>
        <FieldLayout label={t('policy_client')}>
          <EnumSelect
            enumeration={ModelAttributePolicy}
            value={definition.policyClient ?? 'Full'}
            onChange={(policyClient: ModelAttributePolicy) => change({ policyClient })}
          />
        </FieldLayout>
        <FieldLayout label={t('policy_worker')}>
          <EnumSelect
            enumeration={ModelAttributePolicy}
            value={definition.policyWorker ?? 'Full'}
            onChange={(policyWorker: ModelAttributePolicy) => change({ policyWorker })}
          />
        </FieldLayout>
      </FieldRow>
      <WorkerPriceNotice definition={definition} />
      <Toggle
        label={t('include_in_statistics')}
        labelIcon="chart-line"
        isChecked={definition.includeInStatistics}
        onChange={(includeInStatistics) => change({ includeInStatistics })}
      />
      {type !== 'boolean' && (
        <>
          <Toggle
            label={t('is-required')}
            labelIcon="asterisk"
            isChecked={definition.isRequired}
            onChange={(isRequired) => change({ isRequired })}
          />
          {definition.isRequired && <InfoMessage unimportant message={t('required-for-all')} />}
        </>
      )}
      <Flex gap={2}>
        <Button label={word('ok')} onClick={onConfirm} />
        <Button plain muted label={word('cancel')} onClick={onCancel} />
      </Flex>
    </Flex>
  )
}

/** They would count for other types too, where nothing shows them. */
const limitNames = ['maxLength', 'minValue', 'maxValue', 'decimals', 'unit'] as const

/** Of these the platform makes attributes itself. */
const typesOfOthers = ['modelId', 'modelIdMultiple', 'group'] as const

/** Limits go with their type, and come back with it. */
function TypeField({ definition, onChange }: Pick<AttributeDefinitionFormProps, 'definition' | 'onChange'>) {
  const { t } = useI18n('settings.attributes')
  const { type } = definition
  const canBecome = useTypeChange(definition)
  // Kept in a ref because nothing on screen depends on it. It lasts as long as this field is
  // mounted, so limits set aside are forgotten once the form closes.
  const earlierLimits = useRef<Partial<Record<AttributeDefinition['type'], Partial<AttributeDefinition>>>>({})

  async function handleChange(next: AttributeDefinition['type']) {
    // On a refusal nothing is sent up, so the select stays on the type in the definition.
    if (!(await canBecome(next))) return
    // Has to come before the next line reads the ref: if the current type is chosen again, its
    // limits are stored here and put straight back.
    earlierLimits.current[type] = pick(definition, limitNames)
    // A number with minValue 1 and decimals 2 that becomes text loses both, and gets them back on
    // returning to number. A type not visited before has nothing stored, and spreading undefined
    // adds nothing. Options aren't among the limits, so they stay in the definition whatever the
    // type.
    onChange({ ...omit(definition, limitNames), ...earlierLimits.current[next], type: next })
  }

  return (
    <FieldLayout label={t('type')}>
      <EnumSelect enumeration={AttributeType} except={typesOfOthers} value={type} onChange={handleChange} />
    </FieldLayout>
  )
}

interface DetailProps {
  definition: AttributeDefinition
  /**
   * Takes only the fields that change; the form merges them into the definition.
   */
  onChange: (changes: Partial<AttributeDefinition>) => void
}

function NumberFields({ definition, onChange }: DetailProps) {
  const { t } = useI18n('settings.attributes')
  const { minValue, maxValue, unit } = definition
  // Builds one number input whose name is both the field it reads and the key it writes. The
  // minimum and maximum bound each other: with a minValue of 5, the maximum may not go below 5. An
  // unset bound can be null, which is turned into undefined to mean no limit. Decimals are whole
  // numbers from 0.
  const numberField = (name: 'minValue' | 'maxValue' | 'decimals', limits: NumberLimits) => (
    <FieldLayout label={t(name)}>
      <NumberInput value={definition[name]} onChange={(value) => onChange({ [name]: value })} {...limits} />
    </FieldLayout>
  )
  return (
    <>
      <FieldRow>
        {numberField('minValue', { max: maxValue ?? undefined })}
        {numberField('maxValue', { min: minValue ?? undefined })}
        {numberField('decimals', { min: 0, precision: 0 })}
      </FieldRow>
      <FieldLayout label={t('unit.label')} info={t('unit.info')}>
        <TextInput value={unit} onChange={(text) => onChange({ unit: text })} />
      </FieldLayout>
    </>
  )
}

/**
 * Serves both single and multiple choice, which share the same options. The deletion hook runs on
 * every render of this component, though inside the markup; as the form mounts the component only
 * for these two types, other types don't run it.
 */
function ChoicesField({ definition, onChange }: DetailProps) {
  const { t } = useI18n('settings.attributes')
  return (
    <FieldLayout label={t('options.label')}>
      <ListInput
        translatable
        canRename
        confirmDelete={useChoiceDeletion(definition)}
        placeholder={t('options.placeholder')}
        value={definition.options}
        onChange={(options) => onChange({ options })}
      />
    </FieldLayout>
  )
}
