import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FormActions } from '@/ui/forms/FormActions'
import { useImport } from '../state/useImport'
import { rowField } from './useRowField'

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
    >
      {!isImporting && <SkipRefusedButton />}
    </FormActions>
  )
}

/** Of a sheet that was imported before, all but the new rows may be refused. */
function SkipRefusedButton() {
  const t = useBundleTranslator('modules.imports.data-grid')
  const { errorsByRow } = useImport()
  const { getFieldAtom, register } = useEnclosingForm('SkipRefusedButton')
  const pathsAtom = useMemo(() => {
    const refused = [...errorsByRow.keys()].filter((row) => row > 0)
    const paths = refused.map((row) => rowField(row - 1, '_skip'))
    return atom((get) => paths.filter((path) => !get(getFieldAtom(path)).value))
  }, [errorsByRow, getFieldAtom])
  const paths = useAtomValue(pathsAtom)
  if (!paths.length) return null

  // all at once: there may be thousands
  const skipAll = () => register(paths, Array(paths.length).fill(true))
  return <Button plain icon="forward" label={t('skip-refused', { count: paths.length })} onClick={skipAll} />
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
