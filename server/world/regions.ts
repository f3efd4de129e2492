import { areaList } from '@vant/area-data'

interface Region {
  code: string
  name: string
}

/** Provinces, cities and districts. A code begins with that of the region above, and is two digits longer. */
const levels: Region[][] = [areaList.province_list, areaList.city_list, areaList.county_list].map((names) =>
  Object.entries(names)
    .map(([code, name]) => ({ code: code.replace(/(00)+$/, ''), name }))
    // "The city's districts" is no place.
    .filter(({ name }) => name !== '市辖区'),
)

/** The provinces for "0", or the regions right below the one with this code. */
export function regionsBelow(code: string): Region[] {
  const above = code === '0' ? '' : code
  return levels[above.length / 2]?.filter((region) => region.code.startsWith(above)) ?? []
}
