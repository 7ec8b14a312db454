import styled from '@emotion/styled'
import { uniq } from 'es-toolkit'
import { Fragment } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ownProps } from '@/ui/theme/styles'

/** Who may do what with the shifts on the board. */
export const ShiftFlowPresets = ({ shifts }: { shifts: readonly Pick<Shift, 'flow_preset'>[] }) => (
  <Flex gap={1}>
    {uniq(shifts.map(({ flow_preset }) => flow_preset)).map((flowPreset, index) => (
      <Fragment key={flowPreset}>
        {index > 0 && <IconGlyph icon="slash-forward" color="muted" size="sm" />}
        <EnumIcon
          enumeration={ShiftFlowPreset}
          value={flowPreset}
          tooltip={{
            placement: 'bottom-center',
            children: <ShiftFlowPresetSummary flowPreset={flowPreset} />,
          }}
        />
      </Fragment>
    ))}
  </Flex>
)

function ShiftFlowPresetSummary({ flowPreset }: { flowPreset: ShiftFlowPreset }) {
  const t = useBundleTranslator('components.gui.radio.shift-flow-preset')
  const word = useBundleTranslator('words')
  const { workerCannotSeeShift, workerCanBook, clientCanBook } = ShiftFlowPreset.enum[flowPreset]
  const checks = [
    { key: 'visible-for-workers', isOn: !workerCannotSeeShift },
    { key: 'worker-can-book', isOn: workerCanBook },
    { key: 'client-can-book', isOn: clientCanBook },
  ]
  return checks.map(({ key, isOn }) => (
    <div key={key}>
      <IconGlyph
        icon={isOn ? 'check-circle' : 'times-circle'}
        color={isOn ? 'success' : 'danger'}
        title={word(isOn ? 'yes' : 'no')}
      />{' '}
      <CheckLabel isOff={!isOn}>{t(key)}</CheckLabel>
    </div>
  ))
}

const CheckLabel = styled('span', ownProps())<{ isOff: boolean }>`
  opacity: ${({ isOff }) => (isOff ? 0.5 : 1)};
`
