import { store } from './store.ts'

const media = `${window.standinOrigins.backend}/media`
const promotion = btoa(
  JSON.stringify({ longClickAction: 'shareToWx', mainImage: `${media}/poster-dubbing.webp` }),
)

/** "1" is the home tab, "3" the dubbing challenge. */
const newBanners = [
  {
    bannerLocation: '1',
    bannerImgs: [
      {
        photoUrl: `${media}/home-reading.webp`,
        url: 'https://h5.velmo.example/reading',
        name: '每天朗读十分钟',
        actionType: 1,
      },
      { photoUrl: `${media}/home-words.webp`, url: '', name: '单词闯关周', actionType: 0 },
      {
        photoUrl: `${media}/home-dubbing.webp`,
        url: `vl-app://promote-page?arguments=${promotion}`,
        name: '邀请好友来配音',
        actionType: 2,
      },
    ],
  },
  {
    bannerLocation: '3',
    bannerImgs: [{ photoUrl: `${media}/dub-challenge.webp`, name: '配音挑战赛', videoId: 'dub-kite' }],
  },
]

/** The settings of the whole product, which a host fetches before it shows the module. */
export function storeBasicInfo(): void {
  if (store.get('basicInfo')) return
  store.set('basicInfo', {
    basicConfig: {
      appOralEngineGrayConfigV2: {
        grayEngineConfigEnable: true,
        globalConfigs: [{ oralType: 'paragraph', engineType: 'zhiyan', moduleKeys: ['text-homework'] }],
      },
    },
    newBanners,
    otherInfo: {
      customerServicePhone: '400-000-0000',
      customerServiceTime: '9:00-21:00',
      userAgreementLink: 'https://h5.velmo.example/user-agreement',
      userPrivacyLink: 'https://h5.velmo.example/privacy',
    },
  })
}
