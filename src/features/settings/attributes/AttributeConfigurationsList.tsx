/*
 * Lists the attribute configurations, one row per kind of record, each linking to its edit page.
 * ResourceViewProvider supplies the rows, and the model of a row picks both its icon and its
 * translated name.
 */
import { AttributeModel } from '@/core/enums/attributes'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'

/**
 * The satisfies clause makes the compiler demand an entry for every AttributeModel, so a new model
 * can't go without an icon. Unlike a type annotation, it keeps the exact type of the entries,
 * which are spread into IconLabel below.
 */
const attributeModelIcons = {
  Client: modelIcons.client,
  ClientContact: modelIcons.clientContact,
  Location: modelIcons.location,
  Shift: modelIcons.shift,
  Worker: modelIcons.worker,
  Job: modelIcons.job,
} satisfies Record<AttributeModel, unknown>

/** The kinds of records that can have attributes of the agency's own. */
export function AttributeConfigurationsList() {
  const nameModel = useEnumLabel(AttributeModel)
  // The columns depend on nameModel, so that their labels follow a change in translation.
  const attributes = useColumns<DataViewAttribute<AttributeConfiguration>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      {
        accessor: 'model',
        listRole: 'title',
        render: ({ row: { model } }) => (
          <IconLabel {...attributeModelIcons[model]} label={nameModel(model)} />
        ),
      },
    ],
    [nameModel],
  )
  return (
    <ResourceViewProvider resource="attributeConfigurations">
      <Page type="Table">
        <DataView<AttributeConfiguration>
          attributes={attributes}
          linkTo={({ id }) => staffRoutes.settings('attributeConfigurations').edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}
