import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FormActions } from '@/ui/forms/FormActions'
import { useImport } from '../state/useImport'

/** Starts the import, and says of how many rows. */
export function ImportSubmitFooter() {
  const t = useBundleTranslator('modules.imports.data-grid')
  const { state, sourceRows = [] } = useImport()
  const count = sourceRows.length - useSkippedCount()
  const isImporting = state === 'Importing'
  return (
    <FormActions
      padding={2}
      doNotShowErrorModal
      submit={{
        icon: 'cloud-upload',
        label: t('submit', { count }),
        isLoading: isImporting,
        disabled: isImporting,
      }}
    />
  )
}

/** Only rows that were touched can be left out: the others aren't looked at. */
function useSkippedCount(): number {
  const { atoms, getFieldAtom } = useEnclosingForm('useSkippedCount')
  const countAtom = useMemo(
    () =>
      atom(
        (get) =>
          get(atoms.pathsAtom).filter((path) => path.endsWith('._skip') && get(getFieldAtom(path)).value)
            .length,
      ),
    [atoms, getFieldAtom],
  )
  return useAtomValue(countAtom)
}
