/*
 * Gives a component the flow configurations that match a shift, searching again when the stored
 * configurations or the `shift` object change by reference, so callers should keep that object
 * stable.
 */
import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { FlowConfiguration } from '@/domain/records/settings'
import { findMatchingFlowConfigurations } from '@/domain/shifts/flowConfigurations'

export function useMatchingFlowConfigurations({ shift }: { shift?: object | null }): FlowConfiguration[] {
  const flowConfigurations = useSyncResource('flowConfigurations')
  return useMemo(
    () => findMatchingFlowConfigurations({ resources: { flowConfigurations }, shift }),
    [flowConfigurations, shift],
  )
}
