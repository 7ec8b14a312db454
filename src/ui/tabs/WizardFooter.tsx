/*
 * Shows the buttons below a wizard's tabs: back to the tab before the active one, and on to the
 * next or, at the end, a submit button. It walks the flat list, so sub-tabs are steps as well, and
 * leaves the change of tab to `onSelect`.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '../buttons/Button'
import { useFormContext } from '../forms/engine/context'
import { SubmitButton } from '../forms/SubmitButton'
import { space } from '../theme/styles'
import type { TabChoiceProps } from './tabRules'

/** Goes back and on through the tabs; on the last one it sends the form around it. */
export function WizardFooter({ tabs, activeId, onSelect }: TabChoiceProps) {
  const { t, word } = useI18n('components.form.actions')
  const index = tabs.findIndex(({ id }) => id === activeId)
  // Undefined at the first tab. An id that no tab has gives index -1: no way back, and the first
  // tab as `next`.
  const previous = tabs[index - 1]
  const next = tabs[index + 1]
  const Submit = useFormContext() ? SubmitButton : Button
  // The keys make React put a new button at the last step; a reused one could turn into a submit
  // button during the press and send the form.
  return (
    <Bar>
      {previous && (
        <Button
          variant="primary"
          outline
          icon="arrow-left"
          label={word('back-to-x', { title: previous.title })}
          onClick={() => onSelect(previous.id)}
        />
      )}
      {next ? (
        <Button
          key="next"
          variant="primary"
          rightIcon="arrow-right"
          label={word('on-to-x', { title: next.title })}
          onClick={() => onSelect(next.id)}
        />
      ) : (
        <Submit key="submit" type="submit" variant="primary" rightIcon="arrow-right" label={t('submit')} />
      )}
    </Bar>
  )
}

const Bar = styled.footer`
  flex: none;
  display: flex;
  gap: ${space(2)};
  padding: ${space(3)};

  > * {
    flex: 1 1 0;
  }
`
