export const BANNERS = {
  cameras: { title: 'Cameras with a past', line: 'Good glass for less', emoji: '1f4f7', ground: '#e7e2f4' },
  invite: { title: 'Bring a friend', line: 'You both get a reward', emoji: '1f381', ground: '#fbeecb' },
  coupons: { title: 'Got a coupon?', line: 'See what you can save', emoji: '1f3f7-fe0f', ground: '#e2eee0' },
  welcome: { title: 'Every order is protected', line: 'See how it works', emoji: '1f4e6', ground: '#dfebf4' },
}

export type BannerName = keyof typeof BANNERS

export const isBannerName = (name: string): name is BannerName => Object.hasOwn(BANNERS, name)
