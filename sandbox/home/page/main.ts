/*
 * Assembles the start page: tabs, choices, the list of places, the two tool panels and the phone.
 * A changed choice updates the links first and then reloads the phone, so both use the same
 * settings. The phone comes last and opens the page that was shown before.
 */
import '../galleryImage'
import { showCalls } from './callList'
import { showChoices } from './choices'
import { bilingual, byId, create } from './dom'
import { showFaults } from './faultPanel'
import { reloadPhone, showPhone } from './phone'
import { refreshLinks, showPlaces } from './placeList'

const panels = [
  { id: 'panel-pages', title: '页面 / Pages' },
  { id: 'panel-calls', title: '宿主调用 / Host calls' },
  { id: 'panel-faults', title: '慢与错 / Delays and errors' },
]

const tabs = panels.map(({ id, title }) =>
  create('button', { type: 'button', onclick: () => choose(id) }, ...bilingual(title)),
)

/**
 * Exactly one panel is visible, and `aria-current` marks its tab.
 */
function choose(chosen: string): void {
  panels.forEach(({ id }, index) => {
    byId(id).hidden = id !== chosen
    tabs[index].setAttribute('aria-current', String(id === chosen))
  })
}

byId('tabs').append(...tabs)
choose('panel-pages')
showChoices(byId('choices'), () => {
  refreshLinks()
  reloadPhone()
})
showPlaces()
const callCount = create('span')
// Index 1 is the tab for host calls, so the order of `panels` matters here.
tabs[1].append(callCount)
showCalls(byId('panel-calls'), (count) => {
  callCount.textContent = count ? ` ${count}` : ''
})
showFaults(byId('panel-faults'))
showPhone()
