const ID = 'autotest-space-maskmng-imagedialog-inputfile'

/** Never resolves if the user cancels. */
export function chooseFile(): Promise<File> {
  document.getElementById(ID)?.remove()
  const input = Object.assign(document.createElement('input'), {
    id: ID,
    type: 'file',
    accept: 'image/*',
    hidden: true,
  })
  // Some phones never report the chosen file if the input isn't in the document.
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
