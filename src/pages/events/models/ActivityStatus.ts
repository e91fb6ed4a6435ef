/** How far an event is. */
export type ActivityStatus = 'notStart' | 'doing' | 'end'

export const activityStatusLabels: Record<ActivityStatus, string> = {
  notStart: '未开始',
  doing: '进行中',
  end: '已结束',
}
