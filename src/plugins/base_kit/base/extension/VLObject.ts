export class VLObject {
  /** The name of the object's own class: a screen's route, and the head of its log lines. */
  static objectClassName(object: object): string {
    // The bundler tells two classes of one name apart by a number at the end.
    return object.constructor.name.replace(/\$\d+$/, '')
  }
}
