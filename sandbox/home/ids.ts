/** Something to show on pages that need an id. */
export const sampleIds: Record<string, string> = {
  post: '1001',
  postLink: 'https://people.qelvor.example/h5/detail/new.html#/index?uuid=1001',
  comment: '10030001',
  section: '101',
  circle: '8001',
  subject: '6001',
  topic: '园区早餐地图',
  storebox: '7001',
  mask: '2005',
  periodical: '1001',
  activityPost: '1012',
  imagePost: '1019',
}
