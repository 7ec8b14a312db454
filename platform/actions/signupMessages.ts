/*
 * Passes the signup event on to tellOfEvent, along with a function that decides for each target
 * group who hears of it and which page the message opens.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import type { Worker } from '@/domain/records/people'
import { listColleagues, type MessageContext, tellOfEvent } from './eventMessages'

/** Tells of a worker who has done all steps of the signup. */
export const tellOfSignup = (context: MessageContext, worker: Worker): void =>
  tellOfEvent(context, {
    name: 'Onboarding\\WorkerSignedUp',
    about: ['workers', worker.id],
    findTelling(group) {
      // In this group only the new worker is told, with a link into the worker app.
      if (group === 'Worker') {
        const recipients = [{ userId: worker.user_id, record: ['workers', worker.id] as const }]
        return { recipients, url: workerAppRoutes.findWork.index }
      }
      // For any other group there is nobody to tell, which undefined stands for.
      if (group !== 'Planner' && group !== 'TenantAdmin') return undefined
      return { recipients: listColleagues(context, group), url: staffRoutes.workers.newSignups }
    },
  })
