/** The profile tab is asked for. */
export class NavigationProfile {}
