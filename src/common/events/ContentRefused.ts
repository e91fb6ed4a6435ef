/** The server no longer has what a list has led to, or does not give it: the list is behind. */
export class ContentRefused {}
