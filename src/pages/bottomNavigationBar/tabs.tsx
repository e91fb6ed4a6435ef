import type { ReactNode } from 'react'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { HomePage } from '@/pages/home/HomePage.tsx'

export interface Tab {
  label: string
  icon: string
  selectedIcon: string
  moduleKey: ModuleKey
  pageName: PageName
  /** Or what brings it, when its tab is first shown. */
  page: ReactNode | (() => Promise<ReactNode>)
}

/** The five tabs, from left to right. The first comes with the shell, since every start needs both. */
export const tabs: readonly Tab[] = [
  {
    label: '首页',
    icon: 'assets/images/icon_home_unselected.png',
    selectedIcon: 'assets/images/icon_home_selected.png',
    moduleKey: ModuleKey.home,
    pageName: PageName.home,
    page: new HomePage().toElement(),
  },
  {
    label: '备考',
    icon: 'assets/images/icon_exam_unselected.png',
    selectedIcon: 'assets/images/icon_exam_selected.png',
    moduleKey: ModuleKey.exam,
    pageName: PageName.exercise,
    page: async () => new (await import('@/pages/exam/ExamPage.tsx')).ExamPage().toElement(),
  },
  {
    label: '课程',
    icon: 'assets/images/icon_home_course_unselected.png',
    selectedIcon: 'assets/images/icon_home_course_selected.png',
    moduleKey: ModuleKey.course,
    pageName: PageName.course,
    page: async () => new (await import('@/pages/course/CoursePage.tsx')).CoursePage().toElement(),
  },
  {
    label: '拓展',
    icon: 'assets/images/icon_expand_unselected.png',
    selectedIcon: 'assets/images/icon_expand_selected.png',
    moduleKey: ModuleKey.expand,
    pageName: PageName.expand,
    page: async () => new (await import('@/pages/expand/ExpandPage.tsx')).ExpandPage().toElement(),
  },
  {
    label: '我的',
    icon: 'assets/images/icon_profile_unselect.png',
    selectedIcon: 'assets/images/icon_profile_select.png',
    moduleKey: ModuleKey.profile,
    pageName: PageName.myPage,
    page: async () => new (await import('@/pages/profile/ProfilePage.tsx')).ProfilePage().toElement(),
  },
]
