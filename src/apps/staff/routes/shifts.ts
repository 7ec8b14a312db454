/*
 * Plans the shifts section of the staff app as one nested tree of plain data, built once when the
 * module loads. Each page pairs a key with a path from the shared staff routes, and the keys along
 * the nesting join with dots to match the entries in `staffScreens`: `shifts`, then
 * `shift-alerts`, then `create` gives `shifts.shift-alerts.create`. Categories group pages without
 * adding to that name, so `create` under `actions` is still `shifts.create`. Renaming a key
 * therefore means renaming its screen entry too.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { fetchListedBookings, idListParameter, idParameter } from '../../routeParameters'
import { type PlannedPage, titledByScreen } from '../../routePlan'

/**
 * Some members are finished paths and others are functions that build one. Here the functions get
 * route patterns instead of real ids, so one entry covers every record.
 */
const { shifts } = staffRoutes

/**
 * The section has no screen of its own under `shifts`, so its index path redirects to the open
 * shifts page. In the `book` path, `.+` demands at least one character and also accepts slashes.
 * For the alert page, `param` in `syncModel` has to stay equal to the name given to `idParameter`,
 * here `alert`.
 */
export const shiftsRouteGroup: PlannedPage = {
  key: 'shifts',
  path: shifts.index,
  icon: 'calendar-star',
  redirectTo: shifts.openShifts,
  showInBottomBar: true,
  sub: [
    {
      pages: [
        { key: 'open-shifts', path: shifts.openShifts, icon: 'calendar-star', hideFromMenu: true },
        {
          key: 'planning',
          path: shifts.planning(),
          icon: modelIcons.planning.icon,
          hideFromMenu: true,
          ...titledByScreen,
        },
        {
          key: 'book',
          path: shifts.book(':selection(.+)'),
          icon: modelIcons.booking.icon,
          hideFromMenu: true,
        },
      ],
    },
    {
      category: 'actions',
      pages: [
        { key: 'create', path: shifts.create(), icon: 'calendar-plus' },
        { key: 'import', path: shifts.import, icon: 'file-excel' },
        { key: 'create-and-book', path: shifts.createAndBook(), icon: 'calendar-circle-user' },
        { key: 'edit', path: shifts.edit(idListParameter), icon: 'calendar-edit', hideFromMenu: true },
        { key: 'cancel', path: shifts.cancel(idListParameter), icon: 'calendar-times', hideFromMenu: true },
        {
          key: 'edit-declarations',
          path: shifts.editDeclarations(idListParameter),
          icon: modelIcons.declaration.icon,
          hideFromMenu: true,
        },
      ],
    },
    {
      pages: [
        { key: 'overview', path: shifts.overview, icon: 'table', hideFromMenu: true },
        { key: 'timetable', path: shifts.timetable, icon: modelIcons.timetable.icon, hideFromMenu: true },
        {
          key: 'inspect',
          path: shifts.inspect(idParameter('shift')),
          icon: modelIcons.shiftInspector.icon,
          hideFromMenu: true,
        },
        {
          key: 'booking-confirmation',
          path: shifts.bookingConfirmation(idListParameter),
          icon: modelIcons.booking.icon,
          hideFromMenu: true,
          fetchMany: { bookings: fetchListedBookings },
        },
      ],
    },
    {
      category: 'shift-alerts',
      pages: [
        {
          key: 'shift-alerts',
          path: shifts.alerts.index,
          icon: modelIcons.shiftAlert.icon,
          sub: [
            {
              pages: [
                { key: 'create', path: shifts.alerts.create(idListParameter), icon: 'bell-on' },
                {
                  key: 'show',
                  path: shifts.alerts.show(idParameter('alert')),
                  icon: 'bell-on',
                  syncModel: { resource: 'shiftAlerts', param: 'alert', as: 'shiftAlert' },
                },
              ],
            },
          ],
        },
      ],
    },
  ],
}
