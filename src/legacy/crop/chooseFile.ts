const ID = 'autotest-space-maskmng-imagedialog-inputfile'

/** The phone's own choice of a picture. Nothing tells when the user leaves it without one. */
export function chooseFile(): Promise<File> {
  document.getElementById(ID)?.remove()
  const input = Object.assign(document.createElement('input'), {
    id: ID,
    type: 'file',
    accept: 'image/*',
    hidden: true,
  })
  // Some phones forget about an input that is not in the page.
  document.body.append(input)
  return new Promise((resolve) => {
    input.onchange = () => {
      const file = input.files?.[0]
      input.remove()
      if (file) resolve(file)
    }
    input.click()
  })
}
