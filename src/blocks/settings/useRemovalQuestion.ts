import { useFeedback } from '@/core/feedback/context'
import { keepValuesPlain } from '@/core/i18n/plainValues'
import { useI18n } from '@/core/i18n/useI18n'

/** Gives what asks before something goes that is in use: the reasons say by what. Without any it may go. */
export function useRemovalQuestion(namespace: string) {
  const { t } = useI18n(namespace)
  const feedback = useFeedback()
  return async (title: string | undefined, reasons: readonly string[]): Promise<boolean> => {
    if (!reasons.length) return true
    const answer = await feedback?.showDialog({
      title: t('title', { title }),
      message: [...reasons.map(keepValuesPlain), t('question')].join('\n\n'),
      buttons: ['Yes', 'No'],
    })
    return answer === true
  }
}
