/*
 * Puts a question in a modal window when the biometrics context says that it is due and names a
 * method. That method decides the icon, the text and the label of the button to accept. Each way
 * out goes through answerPrompt, with true for yes and false for no or closing; the component
 * keeps no state, so it disappears when the context no longer calls for it.
 */
import styled from '@emotion/styled'
import { BiometricsMethod, useBiometrics } from '@/core/auth/biometrics'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { Button } from '@/ui/buttons/Button'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

/** Asks staff, once a start, whether to unlock with the phone's biometrics from now on. */
export function EnableBiometricsPrompt() {
  const { t } = useI18n('auth.biometrics.enable-biometrics')
  const getTitle = useEnumLabel(BiometricsMethod)
  const { isPromptDue, availableMethod, answerPrompt } = useBiometrics()
  // Comes after the hooks, which React needs in the same order on each render. Past this line
  // availableMethod is set, so it can serve as a key for the enum and the texts.
  if (!isPromptDue || !availableMethod) return null
  const icon = toIconName(BiometricsMethod.enum[availableMethod].icon)
  // Closing the modal counts as a no, just like the second button, so the question never goes away
  // unanswered.
  return (
    <Modal onClose={() => answerPrompt(false)}>
      <Window size="sm">
        <Question>
          <IconGlyph icon={icon} size="5x" color="muted" />
          <Markdown source={t(availableMethod)} />
          <Answers>
            <Button
              icon={icon}
              label={t('yes', { method: getTitle(availableMethod) })}
              onClick={() => answerPrompt(true)}
            />
            <Button plain label={t('no')} onClick={() => answerPrompt(false)} />
          </Answers>
        </Question>
      </Window>
    </Modal>
  )
}

const Question = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(4)};
  /* in the middle of a phone's screen */
  margin: auto 0;
  padding: ${space(4)};
  text-align: center;
`

/**
 * The full width is needed because Question centres its children, which would otherwise shrink the
 * buttons' column to its contents.
 */
const Answers = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  width: 100%;
`
