import {
  type ComponentInternalInstance,
  computed,
  getCurrentInstance,
  KeepAlive,
  onBeforeUnmount,
  onMounted,
  type Ref,
  ref,
} from 'vue'

interface Member {
  root: Element
  number: Ref<number>
}

/** Mounted components by prefix, in the order of mounting. */
type Registry = Map<string, Member[]>
/** Each page has its own numbers: in a browser, the page that opened this one stays mounted. */
const registries = new WeakMap<object, Registry>()
const overlays = {}

function registryOf(instance: ComponentInternalInstance | null): Registry {
  let page = instance
  while (page && (page.parent?.type as unknown) !== KeepAlive) page = page.parent
  const key = page ?? overlays
  const registry: Registry = registries.get(key) ?? new Map()
  registries.set(key, registry)
  return registry
}

const setNumber = (member: Member, prefix: string, number: number) => {
  member.number.value = number
  member.root.id = `${prefix}-${number}`
}

const withGaps = new Map<Member[], string>()
let timer = 0
/** Waits for a pause, since scrolling a long list keeps mounting and unmounting rows. */
function renumberLater(members: Member[], prefix: string): void {
  withGaps.set(members, prefix)
  window.clearTimeout(timer)
  timer = window.setTimeout(() => {
    for (const [group, name] of withGaps) {
      group.forEach((member, i) => {
        setNumber(member, name, i + 1)
      })
    }
    withGaps.clear()
  }, 200)
}

/** Numbered ids for automated tests, for components that appear several times on a page. */
export function useAutotest(prefix: string) {
  const instance = getCurrentInstance()
  const registry = registryOf(instance)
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
    setNumber(self, prefix, members.length)
  })
  onBeforeUnmount(() => {
    const members = registry.get(prefix) ?? []
    const place = self ? members.indexOf(self) : -1
    if (place < 0) return
    members.splice(place, 1)
    if (place < members.length) renumberLater(members, prefix)
  })

  /** Returns the id of an element in the component. `sub` distinguishes several of one kind. */
  const getAttributeValue = (part: string, sub?: string | number): string =>
    sub ? `${autotestAttributeValue.value}-${part}-${sub}` : `${prefix}-${part}-${number.value}`

  return { autotestAttributeValue, getAttributeValue }
}
