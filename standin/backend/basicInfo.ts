/** The settings of the whole product. */
export function basicInfo(origin: string) {
  const media = `${origin}/media`
  const promotion = { longClickAction: 'shareToWx', mainImage: `${media}/poster-dubbing.webp` }
  const homeBanners = [
    {
      photoUrl: `${media}/home-reading.webp`,
      url: 'https://h5.velmo.example/reading',
      name: '每天朗读十分钟',
      actionType: 1,
    },
    { photoUrl: `${media}/home-words.webp`, url: '', name: '单词闯关周', actionType: 0 },
    {
      photoUrl: `${media}/home-dubbing.webp`,
      url: `vl-app://promote-page?arguments=${btoa(JSON.stringify(promotion))}`,
      name: '邀请好友来配音',
      actionType: 2,
    },
  ]
  const challenge = { photoUrl: `${media}/dub-challenge.webp`, name: '配音挑战赛', videoId: 'dub-kite' }
  return {
    basicConfig: {
      appOralEngineGrayConfigV2: {
        grayEngineConfigEnable: true,
        globalConfigs: [{ oralType: 'paragraph', engineType: 'zhiyan', moduleKeys: ['text-homework'] }],
      },
    },
    newBanners: [
      { bannerLocation: '1', bannerImgs: homeBanners },
      { bannerLocation: '3', bannerImgs: [challenge] },
    ],
    otherInfo: {
      customerServicePhone: '400-000-0000',
      customerServiceTime: '9:00-21:00',
      userAgreementLink: 'https://h5.velmo.example/user-agreement',
      userPrivacyLink: 'https://h5.velmo.example/privacy',
    },
  }
}
