/** Notices have been read or deleted. */
export class NoticeRead {}
