import type { ComponentProps } from 'react'
import { type SettingsResourceName, staffRoutes } from '@/core/routes/staffRoutes'
import { Callout } from '@/ui/primitives/notices/Callout'

interface NothingYetNoticeProps
  extends Pick<ComponentProps<typeof Callout>, 'message' | 'icon' | 'variant' | 'margin'> {
  /** What there is none of. */
  resource: SettingsResourceName
  /** Of the button that leads to a new one. */
  label: string
}

/** Where staff add what an agency that has only just begun can't choose yet. */
export const NothingYetNotice = ({ resource, label, ...notice }: NothingYetNoticeProps) => (
  <Callout
    {...notice}
    actions={[
      {
        ...{ key: 'create', icon: 'plus', label },
        uri: staffRoutes.settings(resource).create,
        openLinkInNewTab: true,
      },
    ]}
  />
)
