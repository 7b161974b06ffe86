/*
 * Builds the list of masks from lines of names, and numbers them by kind and position. Accounts
 * and posts refer to people by these ids.
 */
import type { Id, MaskKind } from '../../../src/core/records'
import { pictureUrl } from './addresses'

export interface Person {
  maskId: Id
  maskName: string
  maskType: MaskKind
  avatarUrl: string
  introduction: string
}

/**
 * Names are separated by single spaces, and their position determines the id. Add new ones at the
 * end of a line: one inserted earlier would shift the ids after it, and accounts would get other
 * masks.
 */
const names: Record<MaskKind, string> = {
  REALNAME:
    '林晓舟 周以宁 陈思远 王若溪 李明哲 张雨桐 刘子墨 赵清越 黄嘉树 吴念慈 徐一帆 孙可欣 马知行 朱南星 胡景行 郭婉清 何承宇 高疏影 罗启明 梁书瑶 宋远航 郑安然 谢云起 韩若谷 唐知夏 冯时雨',
  ORGANIZATION:
    '行政服务中心 食堂管理处 工会之家 园区图书馆 班车服务队 技术委员会 信息安全办 人才发展部 运动社团联盟 社区小编',
  NICKNAME:
    '橘子汽水 夜行的猫 半糖去冰 山的那边 键盘上的雨 不加班的鱼 三食堂常客 早起困难户 会飞的土豆 风吹麦浪 小满胜万全 代码搬运工 蓝色理想 旧书店老板 五点半的风 跑步的熊 云边小卖部 慢慢来比较快 今天也要喝水 西红柿首富 一只路过的鹿 月亮邮差 咸鱼翻身中 隔壁工位的老王 松果与栗子 晚安地球人',
}

const introductions = [
  '喜欢安静的早晨和热豆浆。',
  '跑步、拍照、修自行车。',
  '写了十年代码，还在学怎么写注释。',
  '认真生活，偶尔偷懒。',
  '欢迎交换好书和好茶。',
  '',
]

const ranges: [MaskKind, number, string][] = [
  ['REALNAME', 2001, 'face'],
  ['ORGANIZATION', 3001, 'sign'],
  ['NICKNAME', 4001, 'face'],
]

export const people: Person[] = ranges.flatMap(([maskType, first, kind]) =>
  names[maskType].split(' ').map((maskName, index) => {
    // Every third nickname, starting with the first, has a sign instead of a face: 4001 and 4004,
    // but not 4002.
    const drawing = maskType === 'NICKNAME' && index % 3 === 0 ? 'sign' : kind
    return {
      maskId: String(first + index),
      maskName,
      maskType,
      avatarUrl: pictureUrl(`${drawing}-${first + index}`, 200, 200, 'png'),
      introduction:
        maskType === 'ORGANIZATION'
          ? `${maskName}的公共账号，工作日九点到六点回复。`
          : introductions[index % introductions.length],
    }
  }),
)

/**
 * Generated posts take their authors from here, so organisations don't write any of them.
 */
export const writers = people.filter((person) => person.maskType !== 'ORGANIZATION')
