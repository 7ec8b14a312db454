import type { AuditAction } from '@/domain/actions/declarationAudit'

/** What a worker says to a correction. */
export type AuditAnswer = Exclude<AuditAction, 'Ignore'>
