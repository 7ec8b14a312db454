import styled from '@emotion/styled'
import { groupBy } from 'es-toolkit'
import { Fragment, useMemo } from 'react'
import { z } from 'zod/v3'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import { ReportBaseModel, ReportColumnType } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import { buildReportFilterOptions } from '@/domain/reports/filterOptions'
import { reportJoinPaths } from '@/domain/reports/joinPaths'
import { getReportColumns } from '@/domain/reports/reportColumns'
import type { ReportColumn } from '@/domain/reports/schema'
import { FilterQueryInput } from '@/shell/filterBuilder/FilterQueryInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { CheckboxList } from '@/ui/inputs/CheckboxList'
import { TextInput } from '@/ui/inputs/TextInput'
import { Grid } from '@/ui/primitives/Grid'
import { Heading } from '@/ui/primitives/Heading'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { space } from '@/ui/theme/styles'

const namespace = 'components.reports.configuration.form'

const validation = z.object({ title: z.string().min(3), base_model: z.string().min(2) })
const newConfiguration: Partial<ReportConfiguration> = {}

/** What a report holds: a model, what it joins, the columns of each, and which records. */
export function ReportConfigurationForm({ configuration }: { configuration?: ReportConfiguration }) {
  const { t } = useI18n(namespace)
  const saveConfiguration = useSaveResource<ReportConfiguration>({
    resource: 'report_configurations',
    model: configuration,
    toastMessage: t(configuration ? 'updated' : 'created'),
    redirectTo: staffRoutes.settings('reportConfigurations').index,
  })
  const form = useForm<ReportConfiguration>({
    initialData: configuration ?? newConfiguration,
    validation,
    onSubmit: saveConfiguration,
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
          <EnumSelect enumeration={ReportBaseModel} sort />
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

const noJoins: readonly string[] = []
const useJoins = () => useFormData<string[] | null | undefined>('joins') ?? noJoins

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
        <CheckboxList options={options} markdown={false} />
      </FormField>
    </FormSection>
  )
}

const baseKey = '$'

/** The path to the model that a column belongs to. */
const pathOf = ({ name }: ReportColumn) => name.split('.').slice(0, -1).join('.') || baseKey
const lastNameOf = ({ name }: ReportColumn) => name.slice(name.lastIndexOf('.') + 1)

function ColumnsSection() {
  const { t } = useI18n(namespace)
  const model = useBaseModel()
  const joins = useJoins()
  const configurations = useOptionalSyncResource('attributeConfigurations')
  const groups = useMemo(
    () =>
      Object.entries(groupBy(model ? getReportColumns(model, joins, configurations) : [], pathOf)).map(
        ([path, columns]) => ({ path, options: columns.map(toOption) }),
      ),
    [model, joins, configurations],
  )
  if (!model) return null
  return (
    <FormSection title={t('sections.columns')} icon="columns">
      <Grid md={2} lg={4} gap={3} inline data-wide>
        {groups.map(({ path, options }) => (
          <div key={path}>
            <Heading element="h4" color="tertiary">
              {path === baseKey ? t('base_model.label') : <JoinPath path={path} />}
            </Heading>
            <FormField name={`columns.${path.replaceAll('.', '/')}`} label={path} hideLabel>
              <CheckboxList options={options} markdown={false} />
            </FormField>
          </div>
        ))}
      </Grid>
    </FormSection>
  )
}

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
  const filterOptions = useMemo(
    () => (model ? buildReportFilterOptions(model, joins, configurations) : []),
    [model, joins, configurations],
  )
  if (!model) return null
  return (
    <FormSection title={t('sections.filter')} icon="filter">
      <FormField key={model} name="filter" optional>
        <FilterQueryInput type={model} filterOptions={filterOptions} />
      </FormField>
    </FormSection>
  )
}
