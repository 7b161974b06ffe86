import '../galleryImage'
import { showCalls } from './callList'
import { showChoices } from './choices'
import { byId, create } from './dom'
import { showFaults } from './faultPanel'
import { reloadPhone, showPhone } from './phone'
import { refreshLinks, showPlaces } from './placeList'

const panels = [
  { id: 'panel-pages', title: '页面' },
  { id: 'panel-calls', title: '宿主调用' },
  { id: 'panel-faults', title: '慢与错' },
]

const tabs = panels.map(({ id, title }) =>
  create('button', {
    type: 'button',
    textContent: title,
    onclick: () => choose(id),
  }),
)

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
showCalls(byId('panel-calls'), (count) => {
  tabs[1].textContent = count ? `宿主调用 ${count}` : '宿主调用'
})
showFaults(byId('panel-faults'))
showPhone()
