import { computed, getCurrentInstance, onBeforeUnmount, onMounted, type Ref, ref } from 'vue'

interface Member {
  root: Element
  number: Ref<number>
}

/** Mounted instances by prefix, in the order in which they were mounted. */
const registry = new Map<string, Member[]>()

const give = (member: Member, prefix: string, number: number) => {
  member.number.value = number
  member.root.id = `${prefix}-${number}`
}

const withGaps = new Set<string>()
let timer = 0
/** Waits for a pause: in a long list rows come and go with every move of the finger. */
function closeGaps(prefix: string): void {
  withGaps.add(prefix)
  window.clearTimeout(timer)
  timer = window.setTimeout(() => {
    for (const name of withGaps) {
      registry.get(name)?.forEach((member, i) => {
        give(member, name, i + 1)
      })
    }
    withGaps.clear()
  }, 200)
}

/** Numbered ids for components that stand on a page several times, for automated tests. */
export function useAutotest(prefix: string) {
  const instance = getCurrentInstance()
  const number = ref(1)
  const autotestAttributeValue = computed(() => `${prefix}-${number.value}`)
  let self: Member | undefined

  onMounted(() => {
    const root: unknown = instance?.proxy?.$el
    if (!(root instanceof Element)) return
    const members = registry.get(prefix) ?? []
    self = { root, number }
    members.push(self)
    registry.set(prefix, members)
    give(self, prefix, members.length)
  })
  onBeforeUnmount(() => {
    const members = registry.get(prefix) ?? []
    const place = self ? members.indexOf(self) : -1
    if (place < 0) return
    members.splice(place, 1)
    if (place < members.length) closeGaps(prefix)
  })

  /** The id of an element inside; with `sub` that of one among several. */
  const getAttributeValue = (part: string, sub?: string | number): string =>
    sub ? `${autotestAttributeValue.value}-${part}-${sub}` : `${prefix}-${part}-${number.value}`

  return { autotestAttributeValue, getAttributeValue }
}
