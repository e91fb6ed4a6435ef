/** A picture is to be shared through the sheet of the shell. */
export class ShareWechatDialog {
  constructor(readonly mainImage: string) {}
}
