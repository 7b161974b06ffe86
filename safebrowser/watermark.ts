/**
 * Covers the page with slanted, pale copies of a text. `drawWatermark` merges the given settings
 * with these defaults, removes an earlier overlay, and fills a new one with copies of a single
 * model label. The number of labels follows from the page size unless the settings give rows and
 * columns.
 */
const defaults = {
  watermark_txt: 'text',
  watermark_x: 10,
  watermark_y: 70,
  watermark_rows: 0,
  watermark_cols: 0,
  watermark_x_space: 70,
  watermark_y_space: 70,
  watermark_color: '#cccccc',
  watermark_alpha: 0.2,
  watermark_fontsize: '12px',
  watermark_font: '微软雅黑',
  watermark_width: 100,
  watermark_height: 20,
  watermark_angle: 8,
  watermark_zindex: -1,
}

export type WatermarkSettings = Partial<typeof defaults>

/** A setting that is 0 or an empty text also means "use the default". */
function withDefaults(customSettings: WatermarkSettings): typeof defaults {
  const settings = { ...defaults }
  for (const [name, value] of Object.entries(customSettings))
    if (value) Object.assign(settings, { [name]: value })
  return settings
}

function pageSize(): { width: number; height: number } {
  const { body, documentElement: root } = document
  return {
    width: Math.max(body.scrollWidth, body.clientWidth, body.offsetWidth, root.clientWidth),
    height: Math.max(body.scrollHeight, body.clientHeight, body.offsetHeight, root.clientHeight),
  }
}

function makeLabel(settings: typeof defaults): HTMLElement {
  const label = document.createElement('div')
  // As `textContent`, markup in the text is shown literally and creates no elements.
  label.textContent = settings.watermark_txt
  Object.assign(label.style, {
    position: 'absolute',
    display: 'block',
    width: `${settings.watermark_width}px`,
    height: `${settings.watermark_height}px`,
    textAlign: 'center',
    color: settings.watermark_color,
    opacity: String(settings.watermark_alpha),
    fontSize: settings.watermark_fontsize,
    fontFamily: settings.watermark_font,
    zIndex: String(settings.watermark_zindex),
  })
  for (const prefix of ['-webkit-', '-moz-', '-ms-', '-o-', ''])
    label.style.setProperty(`${prefix}transform`, `rotate(${-settings.watermark_angle}deg)`)
  return label
}

export function drawWatermark(customSettings: WatermarkSettings): void {
  const settings = withDefaults(customSettings)
  // The overlay is found by its id, so drawing again replaces it instead of stacking a second one.
  document.getElementById('webview_water_mask')?.remove()

  const overlay = document.createElement('div')
  overlay.id = 'webview_water_mask'
  Object.assign(overlay.style, {
    position: 'fixed',
    left: '0px',
    top: '0px',
    width: `${document.body.clientWidth}px`,
    height: `${document.body.clientHeight}px`,
    zIndex: String(settings.watermark_zindex),
    pointerEvents: 'none',
  })

  const { width, height } = pageSize()
  const { watermark_x_space: gap, watermark_y_space: step } = settings
  // A count of 0 means that it is computed: a width of 360 gives floor(360 / 170) + 1 = 3 columns.
  const cols = settings.watermark_cols || Math.floor(width / (gap + settings.watermark_width)) + 1
  const rows =
    settings.watermark_rows || Math.floor(height / (step + settings.watermark_height)) + 2
  const model = makeLabel(settings)
  for (let row = 0; row < rows; row++) {
    // Odd rows start 60 pixels further left and 10 lower, so the labels are staggered.
    const [left, top] = row % 2 ? [-50, 80] : [10, 70]
    for (let col = 0; col < cols; col++) {
      // A step of 138.5 to the right and 19.5 up rises by about 8 degrees, like the default angle
      // of the text. A custom angle turns the labels but not the rows.
      const y = top + step * row - 19.5 * col
      // Leaves out labels that would start in the lowest 25 pixels or below. In a row that starts
      // too low, later columns can still fit, so the loop goes on.
      if (y >= height - 25) continue
      const label = model.cloneNode(true) as HTMLElement
      label.id = `mask_div${row}${col}`
      label.style.left = `${left + 138.5 * col}px`
      label.style.top = `${y}px`
      overlay.appendChild(label)
    }
  }
  document.body.appendChild(overlay)
}
