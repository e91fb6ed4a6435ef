import { startApp } from '@/app/startApp.tsx'
import { CoursePdfPageView } from '@/pages/course/widgets/CoursePdfPageView.tsx'
import { FileStore } from '@/platform/FileStore.ts'
import '../drawFrames.ts'

const path = 'handout.pdf'

async function showHandout() {
  const file = await fetch('/handout.pdf')
  await FileStore.write(path, await file.blob())
  startApp(
    () => (
      <CoursePdfPageView
        filePath={path}
        maxVisiblePages={null}
        totalPages={200}
        onEnroll={undefined}
        onDamaged={() => console.error('No PDF')}
      />
    ),
    { observers: [], onError: error => console.error(error) },
  )
}

void showHandout()
