/** Which page of a list comes next, and how many rows a page has. The screen's pull hooks change the index. */
export class VLRefresherPageConfig {
  constructor(
    public pageIndex = 1,
    public pageSize = 20,
  ) {}
}
