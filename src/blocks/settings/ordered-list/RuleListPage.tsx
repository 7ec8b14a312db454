/*
 * Puts an ordered rule list on a settings page, with a button that leads to the form for a new
 * rule. The resource name decides both which records are loaded and which routes are used, so the
 * rows and the button stay within the same kind of rule.
 */
import type { ComponentProps } from 'react'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { OrderedModelList } from './OrderedModelList'
import type { OrderedRule } from './useRuleOrder'

type RuleResource =
  | 'flowConfigurations'
  | 'invoiceMethods'
  | 'marginFormulas'
  | 'placementTypes'
  | 'salaryHouses'
  | 'shiftTypeSets'

/**
 * `linkTo` is left out because the page derives it from the resource.
 */
interface RuleListPageProps<Model extends OrderedRule>
  extends Omit<ComponentProps<typeof OrderedModelList<Model>>, 'linkTo'> {
  resource: RuleResource
  addLabel: string
}

/** All rules of a kind in the order in which they are tried, each leading to its form. */
export function RuleListPage<Model extends OrderedRule>({
  resource,
  addLabel,
  ...list
}: RuleListPageProps<Model>) {
  const routes = staffRoutes.settings(resource)
  return (
    <ResourceViewProvider resource={resource}>
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: addLabel, uri: routes.create }]}>
        <OrderedModelList<Model> {...list} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}
