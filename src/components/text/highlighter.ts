/*
 * Bundles the highlighter with its style sheet, so one dynamic import loads both.
 */
import highlighter from 'highlight.js/lib/common'
import './highlight.css'

export default highlighter
