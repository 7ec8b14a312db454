/*
 * Offers three pages that open the same profile editor on different sections: avatar and basics,
 * company, or password and PIN code.
 */
import { EditProfileSections } from '@/blocks/profile/EditProfileSections'
import type { Worker } from '@/domain/records/people'

interface WorkerProfilePageProps {
  worker: Worker
}

/**
 * Without a user there is nothing to edit, and the page stays empty; the two pages below do the
 * same.
 */
export const EditWorkerPage = ({ worker }: WorkerProfilePageProps) =>
  worker.user && <EditProfileSections user={worker.user} worker={worker} sections={['avatar', 'basics']} />

export const WorkerCompanyPage = ({ worker }: WorkerProfilePageProps) =>
  worker.user && <EditProfileSections user={worker.user} worker={worker} sections={['company']} />

export const WorkerPasswordPage = ({ worker }: WorkerProfilePageProps) =>
  worker.user && <EditProfileSections user={worker.user} worker={worker} sections={['password', 'pinCode']} />
