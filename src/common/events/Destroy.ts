/** The host takes the module off the screen. */
export class Destroy {}
