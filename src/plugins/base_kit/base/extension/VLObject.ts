export class VLObject {
  /** The name of the object's own class: a screen's route, and the head of its log lines. */
  static objectClassName(object: object): string {
    return object.constructor.name
  }
}
