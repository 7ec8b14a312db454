/*
 * Builds the form for a report configuration, where one choice opens up the next. The base model
 * determines which joins are offered, and model and joins together determine the columns and the
 * filter options. The sections do not pass these on to one another: they read base_model and joins
 * from the form's data, and those that need a model render nothing without one. Chosen columns are
 * kept per path, with a key of their own for the base model. BaseModelSelect remembers the choices
 * per model for as long as it is mounted.
 */
import styled from '@emotion/styled'
import { groupBy } from 'es-toolkit'
import { Fragment, useMemo, useRef } from 'react'
import { z } from 'zod/v3'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { ReportBaseModel, ReportColumnType } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import { buildReportFilterOptions } from '@/domain/reports/filterOptions'
import { reportJoinPaths } from '@/domain/reports/joinPaths'
import { getReportColumns } from '@/domain/reports/reportColumns'
import type { ReportColumn } from '@/domain/reports/schema'
import { FilterQueryInput } from '@/shell/filterBuilder/FilterQueryInput'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { CheckboxList, type CheckboxOption } from '@/ui/inputs/choices/CheckboxList'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { useWasSeen } from '@/ui/layout/useWasSeen'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Heading } from '@/ui/primitives/text/Heading'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { space } from '@/ui/theme/styles'

const namespace = 'components.reports.configuration.form'

const validation = z.object({ title: z.string().min(3), base_model: z.string().min(2) })
/**
 * One object for all renders, so that a new configuration does not get other initial data each
 * time.
 */
const newConfiguration: Partial<ReportConfiguration> = {}

/** What a report holds: a model, what it joins, the columns of each, and which records. */
export function ReportConfigurationForm({ configuration }: { configuration?: ReportConfiguration }) {
  const { t } = useI18n(namespace)
  const form = useSettingsRecordForm<ReportConfiguration>('reportConfigurations', {
    model: configuration,
    toastMessage: t(configuration ? 'updated' : 'created'),
    initialData: configuration ?? newConfiguration,
    validation,
  })
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="title">
          <TextInput />
        </FormField>
      </FormSection>
      <FormSection title={t('sections.tables')} icon="database">
        <FormField name="base_model" label={t('base_model.label')} info={t('base_model.info')}>
          <BaseModelSelect />
        </FormField>
        <JoinsField />
      </FormSection>
      <ColumnsSection />
      <FilterSection />
      <FormActions />
    </Form>
  )
}

const useBaseModel = () => useFormData<ReportBaseModel | null | undefined>('base_model')

/**
 * A fixed array instead of a new one per call: the memos of ColumnsSection and FilterSection
 * depend on the joins, and would otherwise be worked out again on every render without joins.
 */
const noJoins: readonly string[] = []
const useJoins = () => useFormData<string[] | null | undefined>('joins') ?? noJoins

type ModelChoices = Partial<Pick<ReportConfiguration, 'joins' | 'columns'>>

/** Joins and columns that the next model lacks go with theirs, and come back with it. */
function BaseModelSelect() {
  const [model, setModel] = useFieldValue<ReportBaseModel | undefined>('base_model')
  // Without a name the whole data of the form comes back. It is read on each render, so
  // handleChange has the latest joins and columns at hand.
  const { joins, columns } = useFormData<ModelChoices>()
  const { setValue } = useEnclosingForm('BaseModelSelect')
  // A ref, because nothing on the screen depends on it. It starts out empty, so choices from an
  // earlier visit to the form are not in it.
  const earlierChoices = useRef<Partial<Record<ReportBaseModel, ModelChoices>>>({})

  // Stores the choices under the model that is left, then puts back those of the model that is
  // entered. From Client with the join officeAddress to another model and back, the first change
  // stores ['officeAddress'] under Client and the second sets it again.
  function handleChange(next: ReportBaseModel) {
    if (next === model) return
    // These are the joins and columns of the last render, so from before the switch. Without a
    // model there is nothing to store them under.
    if (model) earlierChoices.current[model] = { joins, columns }
    setModel(next)
    const earlier = earlierChoices.current[next]
    // On the first visit to a model there is nothing to put back, and this function leaves the
    // joins and columns alone.
    if (!earlier) return
    setValue('joins', earlier.joins)
    // Goes path by path, since each path is a field of its own. The keys already have slashes
    // where the path has dots, as ColumnGroup names its fields that way, so they fit behind the
    // prefix as they are.
    for (const [path, names] of Object.entries(earlier.columns ?? {})) setValue(`columns.${path}`, names)
  }

  return <EnumSelect enumeration={ReportBaseModel} sort value={model} onChange={handleChange} />
}

/**
 * Translates a path piece by piece: 'a.b' becomes the names of a and b with an angle between them,
 * and a path of one piece has no angle.
 */
function JoinPath({ path }: { path: string }) {
  const { t } = useI18n(`${namespace}.joins`)
  return (
    <Path>
      {path.split('.').map((name, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a join may lie on its own path
        <Fragment key={index}>
          {index > 0 && <IconGlyph icon="angle-right" />}
          {t(name)}
        </Fragment>
      ))}
    </Path>
  )
}

const Path = styled.span`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1)};
`

function JoinsField() {
  const { t } = useI18n(namespace)
  const model = useBaseModel()
  // The value of an option is the full path with its dots, the label shows it in words. The list
  // depends on the model alone, so ticking a join does not build it again.
  const options = useMemo(
    () =>
      model
        ? [...reportJoinPaths(model).keys()].map((path) => ({ value: path, label: <JoinPath path={path} /> }))
        : [],
    [model],
  )
  if (!model) return null
  return (
    <FormSection sub>
      <FormField name="joins" label={t('joins.label')} info={t('joins.info')}>
        <JoinList>
          <CheckboxList options={options} markdown={false} />
        </JoinList>
      </FormField>
    </FormSection>
  )
}

/** Some models have hundreds: the rest of the form stays within reach, and is laid out without them. */
const JoinList = styled.div`
  contain: content;
  max-height: 24rem;
  margin: ${space(0, -1)};
  padding: ${space(1)};
  overflow-y: auto;
`

/**
 * Stands in for the path of the base model's own columns, which have none: 'name' falls under '$',
 * 'officeAddress.city' under 'officeAddress'.
 */
const baseKey = '$'

/** The path to the model that a column belongs to. */
const pathOf = ({ name }: ReportColumn) => name.split('.').slice(0, -1).join('.') || baseKey
/**
 * Turns 'officeAddress.city' into 'city'. In a name without a dot lastIndexOf gives -1, so the
 * slice starts at 0 and the whole name is left.
 */
const lastNameOf = ({ name }: ReportColumn) => name.slice(name.lastIndexOf('.') + 1)

function ColumnsSection() {
  const { t } = useI18n(namespace)
  const model = useBaseModel()
  const joins = useJoins()
  const configurations = useOptionalSyncResource('attributeConfigurations')
  // Columns are grouped by path, and the groups come in the order in which their first column
  // appears. An option needs no more than the last part of the name, because the path is already
  // in the name of the group's field.
  const groups = useMemo(
    () =>
      Object.entries(groupBy(model ? getReportColumns(model, joins, configurations) : [], pathOf)).map(
        ([path, columns]) => ({ path, options: columns.map(toOption) }),
      ),
    [model, joins, configurations],
  )
  // Comes after the hooks, as React needs the same hooks in each render, with or without a model.
  if (!model) return null
  return (
    <FormSection title={t('sections.columns')} icon="columns">
      <Grid md={2} lg={4} gap={3} inline data-wide>
        {groups.map(({ path, options }) => (
          <ColumnGroup key={path} path={path} options={options} />
        ))}
      </Grid>
    </FormSection>
  )
}

interface ColumnGroupProps {
  /**
   * With dots, as in the names of the columns; the slashes come in only with the name of the
   * field.
   */
  path: string
  options: readonly CheckboxOption<string>[]
}

/** Of a column that can be chosen, in pixels. */
const columnHeight = 34

/** With every join there are hundreds of these: each is drawn once it comes near. */
function ColumnGroup({ path, options }: ColumnGroupProps) {
  const { t } = useI18n(namespace)
  const place = useRef<HTMLDivElement>(null)
  const wasSeen = useWasSeen(place, 500)
  // The empty block takes about the height that the list will have: ten options make 340 pixels.
  // Without it the groups would lie on top of one another and come near together. Until a group is
  // seen its field does not exist, and its chosen columns stay in the form's data as they were.
  if (!wasSeen) return <div ref={place} style={{ height: options.length * columnHeight }} />
  const isBase = path === baseKey
  // A label has to be text, so the pieces of the path are joined by ' > ' here, while the heading
  // shows the same path with icons.
  const title = isBase
    ? t('base_model.label')
    : path
        .split('.')
        .map((name) => t(`joins.${name}`))
        .join(' > ')
  // A dot in the name of a field leads one level deeper, so the dots within a path become slashes:
  // 'a.b' is kept under the single key 'a/b' of columns.
  return (
    <Group>
      <Heading element="h4" color="tertiary">
        {isBase ? title : <JoinPath path={path} />}
      </Heading>
      <FormField name={`columns.${path.replaceAll('.', '/')}`} label={title} hideLabel>
        <CheckboxList options={options} markdown={false} />
      </FormField>
    </Group>
  )
}

const Group = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`

/**
 * The value is the bare name, which is unique only within its group. For the color an alias goes
 * first: 'custom_code' is tertiary, but primary when it is an alias too, and other columns get no
 * color.
 */
function toOption(column: ReportColumn) {
  const value = lastNameOf(column)
  const { icon } = ReportColumnType.enum[column.type]
  const color = column.isAlias ? 'primary' : value.startsWith('custom_') ? 'tertiary' : undefined
  return { value, label: column.label, icon, color } as const
}

function FilterSection() {
  const { t } = useI18n(namespace)
  const model = useBaseModel()
  const joins = useJoins()
  const configurations = useOptionalSyncResource('attributeConfigurations')
  // The options follow the joins as well as the model, so they are built again when a join is
  // ticked or unticked.
  const filterOptions = useMemo(
    () => (model ? buildReportFilterOptions(model, joins, configurations) : []),
    [model, joins, configurations],
  )
  if (!model) return null
  // The key makes React build the field anew for another model, so that nothing the filter input
  // holds by itself carries over. With isCompletedLater a condition may be saved without a value,
  // to be filled in when the report is made.
  return (
    <FormSection title={t('sections.filter')} icon="filter">
      <FormField key={model} name="filter" hideLabel>
        <FilterQueryInput type={model} filterOptions={filterOptions} isCompletedLater />
      </FormField>
    </FormSection>
  )
}
