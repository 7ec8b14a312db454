import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { modelIcons } from '@/ui/icons/modelIcons'
import { AnchoredMenu } from '@/ui/menus/AnchoredMenu'
import { MenuHeader } from '@/ui/menus/MenuHeader'
import type { RosterRow } from '../rows/rosterRow'

interface RosterWorkerMenuProps {
  row: RosterRow
  button: HTMLElement | null
  onClose: () => void
}

export function RosterWorkerMenu({ row, button, onClose }: RosterWorkerMenuProps) {
  const t = useBundleTranslator('modules.roster.workers.actions')
  return (
    <AnchoredMenu
      anchor={button}
      placement="right-start"
      onClose={onClose}
      items={[
        <MenuHeader key="header">
          <WorkerLabel worker={row} />
        </MenuHeader>,
        {
          key: 'view-profile',
          icon: modelIcons.worker.icon,
          variant: 'primary',
          label: t('view-profile', { name: row.user?.first_name ?? getWorkerName(row) }),
          uri: staffRoutes.workers.show(row.id).$,
          openLinkInNewTab: true,
        },
      ]}
    />
  )
}
