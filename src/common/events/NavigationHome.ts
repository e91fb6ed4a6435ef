/** The home tab was chosen. */
export class NavigationHome {}
