export { default as lockPicture } from '../../assets/qz-lock-img.svg'
export { default as networkPicture } from '../../assets/qz-network-err.svg'
export { default as noDataPicture } from '../../assets/qz-no-data.svg'
