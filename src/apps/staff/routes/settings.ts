/*
 * Describes the settings section as groups of pages. Most pages follow one pattern, an index with
 * create and edit pages below it, and are made by buildPage from a resource name. Pages that don't
 * fit, such as the logs and the subscription, are written out with paths from settingsCustom. Edit
 * pages get their record through `fetch`, which names the API's resource, or through `syncModel`,
 * which names a resource in camel case.
 */
import { filterFromObject } from '@/core/filter/query'
import { type SettingsResourceName, staffRoutes } from '@/core/routes/staffRoutes'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { fetchRecord, idParameter } from '../../routeParameters'
import { type PlannedCategory, type PlannedPage, titledByScreen } from '../../routePlan'
import { settingsSubRoutes } from './settingsSubRoutes'

const { settings, settingsCustom } = staffRoutes

/**
 * The index path and the sub routes both derive from `resource`, so they can't drift apart. The
 * type of `subRoutes` is taken from settingsSubRoutes itself and follows its signature. A page
 * that needs more on its index spreads the result and adds to it.
 */
const buildPage = (
  key: string,
  icon: IconName,
  resource: SettingsResourceName,
  subRoutes: Parameters<typeof settingsSubRoutes>[1],
): PlannedPage => ({
  key,
  icon,
  path: settings(resource).index,
  sub: [settingsSubRoutes(resource, subRoutes)],
})

/**
 * `fetchMany` occurs at two levels on the first page. The inner one goes to settingsSubRoutes for
 * the pages below; the outer one is added to the index page after the spread. Both list the
 * communicable events, so a change to that address has to be made twice. In `edit`, titledByScreen
 * is spread so that a fetch can stand beside it.
 */
const communicationSettingsGroup: PlannedCategory = {
  category: 'communication',
  pages: [
    {
      ...buildPage('message_configurations', 'mail-bulk', 'messageConfigurations', {
        create: titledByScreen,
        edit: {
          ...titledByScreen,
          fetch: { messageConfiguration: fetchRecord('message_configurations') },
        },
        fetchMany: { communicableEvents: '/communicable_events' },
      }),
      fetchMany: {
        communicableEvents: '/communicable_events',
        messageConfigurations: '/resources/message_configurations',
      },
    },
    {
      key: 'message-log',
      icon: 'message-code',
      path: settingsCustom.messageLog.index,
      sub: [
        {
          pages: [
            {
              key: 'show',
              icon: 'message-code',
              path: settingsCustom.messageLog.show(idParameter()),
              hideFromMenu: true,
              fetch: {
                message: fetchRecord('messages', [
                  'recipient',
                  'configuration',
                  'relatedModel',
                  'triggeredByUser',
                  'actionLog',
                ]),
              },
            },
          ],
        },
      ],
    },
  ],
}

/**
 * Users get no `create` entry, while roles and signup flows pass an empty one. An empty object is
 * not the same as leaving the key out: it is still handed on to settingsSubRoutes.
 */
const profilesSettingsGroup: PlannedCategory = {
  category: 'profiles',
  pages: [
    buildPage('users', 'user', 'users', {
      edit: { fetch: { user: fetchRecord('users', ['workers', 'clientContacts']) } },
    }),
    buildPage('roles', modelIcons.role.icon, 'roles', {
      create: {},
      edit: { fetch: { role: fetchRecord('roles') } },
    }),
    buildPage('signup-flows', 'chart-user', 'signupFlows', {
      create: {},
      edit: { fetch: { signupFlow: fetchRecord('signup_flows') } },
    }),
  ],
}

/**
 * The key says 'shift-type-collections' but the resource is 'shiftTypeSets'. The path and the
 * synced record follow the resource, so the key can't be used to look them up.
 */
const shiftsSettingsGroup: PlannedCategory = {
  category: 'shifts',
  pages: [
    buildPage('shift-type-collections', modelIcons.shiftType.icon, 'shiftTypeSets', {
      create: {},
      edit: { syncModel: { resource: 'shiftTypeSets', as: 'shiftTypeSet' } },
    }),
  ],
}

/**
 * Each page names its resource twice, once for the paths and once in syncModel. When copying an
 * entry, change both, or the edit page would sync a record of another kind than its address says.
 */
const financialSettingsGroup: PlannedCategory = {
  category: 'financial',
  pages: [
    buildPage('salary-houses', modelIcons.salaryHouse.icon, 'salaryHouses', {
      create: {},
      edit: { syncModel: { resource: 'salaryHouses', as: 'salaryHouse' } },
    }),
    buildPage('payout-methods', modelIcons.payout.icon, 'payoutMethods', {
      create: {},
      edit: { syncModel: { resource: 'payoutMethods', as: 'payoutMethod' } },
    }),
    buildPage('invoice-methods', modelIcons.invoice.icon, 'invoiceMethods', {
      create: {},
      edit: { syncModel: { resource: 'invoiceMethods', as: 'invoiceMethod' } },
    }),
    buildPage('cost-components', modelIcons.costComponent.icon, 'costComponents', {
      create: {},
      edit: { syncModel: { resource: 'costComponents', as: 'costComponent' } },
    }),
    buildPage('margin-formulas', modelIcons.marginFormula.icon, 'marginFormulas', {
      create: {},
      edit: { syncModel: { resource: 'marginFormulas', as: 'marginFormula' } },
    }),
  ],
}

/**
 * Signing methods are synced, and the other edit pages here fetch their record. The fetched ones
 * use two spellings of a resource: 'contractTypes' for the route and 'contract_types' for the
 * request. Attributes have no `create` entry.
 */
const configurationSettingsGroup: PlannedCategory = {
  category: 'configuration',
  pages: [
    buildPage('contract-types', modelIcons.contract.icon, 'contractTypes', {
      create: {},
      edit: { fetch: { contractType: fetchRecord('contract_types') } },
    }),
    buildPage('document-types', 'folder-tree', 'documentTypes', {
      create: {},
      edit: { fetch: { documentType: fetchRecord('document_types') } },
    }),
    buildPage('flow-configurations', 'bezier-curve', 'flowConfigurations', {
      create: {},
      edit: { fetch: { flowConfiguration: fetchRecord('flow_configurations') } },
    }),
    buildPage('placement-types', modelIcons.placement.icon, 'placementTypes', {
      create: {},
      edit: { fetch: { placementType: fetchRecord('placement_types') } },
    }),
    buildPage('report-configurations', 'file-excel', 'reportConfigurations', {
      create: {},
      edit: { icon: 'file-excel', fetch: { reportConfiguration: fetchRecord('report_configurations') } },
    }),
    buildPage('signing-methods', 'signature', 'signingMethods', {
      create: {},
      edit: { syncModel: { resource: 'signingMethods', as: 'signingMethod' } },
    }),
    buildPage('attributes', 'cabinet-filing', 'attributeConfigurations', {
      edit: { fetch: { attributeConfiguration: fetchRecord('attribute_configurations') } },
    }),
  ],
}

/**
 * For scheduled actions, the index loads the existing actions and the pages below load the kinds
 * that can be scheduled; the two keys differ by a few letters, so mind which level you edit. The
 * action log has a single sub page, to show an entry, and the dotted 'sentMessages.recipient' asks
 * for the recipient of each sent message along with it.
 */
const loggingSettingsGroup: PlannedCategory = {
  category: 'logging',
  pages: [
    {
      ...buildPage('scheduled-actions', 'robot-astromech', 'scheduledActions', {
        create: {},
        edit: { fetch: { scheduledAction: fetchRecord('scheduled_actions') } },
        fetchMany: { schedulableActions: '/schedulable_actions' },
      }),
      fetchMany: { scheduledActions: '/resources/scheduled_actions' },
    },
    {
      key: 'action-log',
      icon: modelIcons.action.icon,
      path: settingsCustom.actionLog.index,
      sub: [
        {
          pages: [
            {
              key: 'show',
              icon: modelIcons.action.icon,
              path: settingsCustom.actionLog.show(idParameter()),
              hideFromMenu: true,
              fetch: {
                actionLog: fetchRecord('action_log', ['startedByUser', 'changes', 'sentMessages.recipient']),
              },
            },
          ],
        },
      ],
    },
  ],
}

/**
 * Staff users have a route resource of their own, yet the edit page fetches from 'users'. Tenant
 * settings are addressed by type and not by id, hence the `idParam`.
 */
const tenantSettingsGroup: PlannedCategory = {
  category: 'tenant',
  pages: [
    buildPage('staff-users', 'users', 'staffUsers', {
      create: {},
      edit: { fetch: { user: fetchRecord('users') } },
    }),
    buildPage('tenant-settings', 'database', 'tenantSettings', {
      idParam: ':type',
      edit: {
        fetch: {
          // Asks the list address for entries with the type from the path, because there is no id
          // to fetch by. The destructured name must match ':type' above; for a path ending in 'x'
          // the filter is built from `{ type: 'x' }`.
          tenantSetting: ({ type }) => ['/resources/tenant_settings', { filter: filterFromObject({ type }) }],
        },
      },
    }),
    { key: 'subscription', icon: 'dovrania', path: settingsCustom.subscription },
  ],
}

/**
 * A new settings page belongs in one of these seven groups; a new group has to be added to this
 * list to become part of the section.
 */
export const settingsRouteGroup: PlannedPage = {
  key: 'settings',
  icon: 'cogs',
  path: settingsCustom.index,
  onlyLeadsOn: true,
  sub: [
    communicationSettingsGroup,
    profilesSettingsGroup,
    shiftsSettingsGroup,
    financialSettingsGroup,
    configurationSettingsGroup,
    loggingSettingsGroup,
    tenantSettingsGroup,
  ],
}
