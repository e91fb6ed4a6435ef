/** The back button of the phone was pressed in the host. */
export class OnBackPressed {}
