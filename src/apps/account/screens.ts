import { type AppScreens, onDemand } from '../routePlan'

/** The account pages, that every app has. */
export const accountScreens: AppScreens['pages'] = {
  messages: onDemand(() => import('./messages/MessagesPage'), 'MessagesPage'),
  'my-profile.documents': onDemand(() => import('@/blocks/documents/MyDocumentsPage'), 'MyDocumentsPage'),
  'my-profile': onDemand(() => import('./profile/MyProfileIndexPage'), 'MyProfileIndexPage'),
  'my-profile.edit': onDemand(() => import('./profile/ProfilePages'), 'MyProfileEditPage'),
  'my-profile.preferences': onDemand(() => import('./profile/ProfilePages'), 'PreferencesPage'),
  'my-profile.password': onDemand(() => import('./profile/ProfilePages'), 'ChangePasswordPage'),
  'my-profile.pin-code': onDemand(() => import('./profile/ProfilePages'), 'PinCodePage'),
  'my-profile.company': onDemand(() => import('./profile/ProfilePages'), 'CompanyDetailsPage'),
}
