/*
 * Contains the tables of sections, cities, groups, topics, subjects and boxes from which the
 * catalogue and the generated posts are made. Groups, topics, subjects and boxes have no id of
 * their own but get one from their position, so add new rows at the end to keep existing
 * references valid.
 */
import type { City } from '../../../src/core/records'

interface SectionSeed {
  id: string
  sectionName: string
  categories: string[]
  twoColumns?: boolean
  byRegion?: boolean
}

/**
 * Categories are numbered by their place, so 1042 is the second one of section 104. The first
 * section also serves as the fallback for posts with an unknown section.
 */
export const sectionSeeds: SectionSeed[] = [
  { id: '101', sectionName: '职场交流', categories: ['新人求助', '经验分享', '沟通协作'] },
  { id: '102', sectionName: '技术天地', categories: ['前端', '后端', '数据', '工具'] },
  { id: '103', sectionName: '行政服务', categories: ['通知', '报修', '访客'] },
  { id: '104', sectionName: '食堂点评', categories: ['新菜', '建议', '周边美食'] },
  { id: '105', sectionName: '通勤班车', categories: ['线路', '失物', '停车'] },
  {
    id: '106',
    sectionName: '二手转让',
    categories: ['家电', '数码', '母婴', '其他'],
    byRegion: true,
  },
  { id: '107', sectionName: '租房合租', categories: ['整租', '合租', '求租'], byRegion: true },
  { id: '108', sectionName: '亲子教育', categories: ['入园入学', '带娃日常'] },
  { id: '109', sectionName: '运动健身', categories: ['跑步', '球类', '骑行'] },
  { id: '110', sectionName: '光影旅行', categories: ['风景', '人文', '器材'], twoColumns: true },
  { id: '111', sectionName: '读书观影', categories: ['书评', '影评', '漂流'] },
  { id: '112', sectionName: '数码好物', categories: ['测评', '求推荐'] },
  { id: '113', sectionName: '建言献策', categories: ['流程', '环境', '福利'] },
  { id: '114', sectionName: '内部招聘', categories: ['研发', '产品', '职能'] },
  { id: '115', sectionName: '活动广场', categories: ['报名', '回顾'] },
  { id: '116', sectionName: '萌宠花草', categories: ['猫', '狗', '植物'], twoColumns: true },
]

/**
 * The first entry stands for all regions and must stay first: generated posts skip it when they
 * choose a city.
 */
export const cities: City[] = [
  { code: '0', name: '全部地区' },
  { code: '4403', name: '深圳' },
  { code: '4419', name: '东莞' },
  { code: '3101', name: '上海' },
  { code: '5101', name: '成都' },
  { code: '6101', name: '西安' },
]

/** Groups of users: name, introduction and kind. Users can't join or leave those of kind "". */
export const groupSeeds: [string, string, string][] = [
  ['湖边跑团', '每周三晚上七点，环湖两圈，配速随缘。', 'PUBLIC'],
  ['园区羽毛球', '周二周四约球，新手友好，拍子可借。', 'PUBLIC'],
  ['周末读书会', '每月共读一本书，线上线下都能聊。', 'PUBLIC'],
  ['胶片与快门', '不比器材，只聊照片。', 'PUBLIC'],
  ['前端自习室', '读规范、写小玩意、互相审代码。', 'PUBLIC'],
  ['阳台种菜', '从一棵薄荷开始。', 'PUBLIC'],
  ['新手爸妈互助', '夜奶、辅食和睡眠倒退，我们都懂。', 'PRIVATE'],
  ['桌游之夜', '周五晚上，二楼活动室。', 'PUBLIC'],
  ['骑行去远方', '周末短途，注意安全，戴好头盔。', 'PUBLIC'],
  ['老友记', '入职十年以上的朋友们。', ''],
]

/**
 * Numbered from 5001. The last name contains + and %, which must be encoded when it is put into a
 * URL's query.
 */
export const topicSeeds: [string, string][] = [
  ['园区早餐地图', '把你吃过的好吃早餐标出来。'],
  ['今天也要运动', '打卡不求快，只求不断。'],
  ['新人第一周', '第一周你遇到了什么？'],
  ['一张照片证明春天', '拍下你身边的春天。'],
  ['我的工位', '晒晒陪你工作的小物件。'],
  ['每月一书', '这个月你读了什么？'],
  ['班车趣事', '路上的小故事。'],
  ['C++ 与 100% 覆盖率', '聊聊测试这件事。'],
]

/**
 * Title, introduction and categories, numbered from 6001. The number of categories may differ, as
 * generated posts choose within the length of each list.
 */
export const subjectSeeds: [string, string, string[]][] = [
  [
    '春日园区生活周',
    '六场活动、三十个摊位和一次草坪音乐会，都在这里。',
    ['活动预告', '现场回顾', '幕后故事'],
  ],
  ['技术开放日', '十二个分享、四个工作坊，资料都在帖子里。', ['主会场', '工作坊', '问答']],
  ['给新同事的一百条建议', '老同事写给新同事的话。', ['工作', '生活']],
]

/**
 * Title and section id, numbered from 7001. Generated posts repeat this assignment in a table of
 * their own, for example 103 to 7001, so change both together.
 */
export const boxSeeds: [string, string][] = [
  ['行政服务指南合集', '103'],
  ['技术天地精华', '102'],
  ['食堂菜单存档', '104'],
]
