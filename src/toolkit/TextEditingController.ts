import { ChangeNotifier } from './ChangeNotifier.ts'

export type TextFieldElement = HTMLInputElement | HTMLTextAreaElement

/** The text of one text field, for the code around it; tells when it changes, by typing or by code. */
export class TextEditingController extends ChangeNotifier {
  private field: TextFieldElement | null = null

  constructor(private held = '') {
    super()
  }

  get text(): string {
    return this.field?.value ?? this.held
  }

  /** Replaces the text and puts the cursor behind it. The same text leaves the cursor where it is. */
  set text(text: string) {
    if (text === this.text) return
    this.held = text
    if (this.field) this.field.value = text
    this.notifyListeners()
  }

  moveCursorToEnd(): void {
    const { length } = this.text
    this.field?.setSelectionRange(length, length)
  }

  /** For the text field only. Gives the action that lets go of it. */
  attach(field: TextFieldElement): () => void {
    field.value = this.held
    this.field = field
    const tell = () => this.notifyListeners()
    field.addEventListener('input', tell)
    return () => {
      field.removeEventListener('input', tell)
      this.held = field.value
      if (this.field === field) this.field = null
    }
  }
}
