import { chance } from '../../world/mall/chance'
import { metresBetween, type Point, pointOf, spotOf } from './mercator'
import { BLOCK } from './streets'

export interface Place extends Point {
  name: string
  address: string
}

interface City extends Point {
  name: string
  places: [name: string, address: string, latitude: number, longitude: number][]
}

const CITIES: City[] = [
  {
    name: '浙江省杭州市',
    latitude: 30.2563,
    longitude: 120.1646,
    places: [
      ['断桥残雪', '北山街2号', 30.2583, 120.1512],
      ['西湖风景名胜区', '龙井路1号', 30.2431, 120.1448],
      ['灵隐寺', '法云弄1号', 30.2407, 120.1013],
      ['灵隐寺(公交站)', '灵隐路', 30.2416, 120.0967],
      ['北高峰', '灵隐路', 30.2494, 120.0956],
      ['武林广场', '体育场路', 30.2714, 120.164],
      ['杭州东站', '天城路1号', 30.2909, 120.2129],
      ['东软创业大厦', '文三路90号', 30.2767, 120.1303],
    ],
  },
  {
    name: '北京市',
    latitude: 39.9087,
    longitude: 116.3975,
    places: [
      ['天安门广场', '东长安街', 39.9036, 116.3977],
      ['故宫博物院', '景山前街4号', 39.9163, 116.3972],
      ['王府井步行街', '王府井大街', 39.9147, 116.4112],
      ['北京南站', '永外大街12号', 39.8652, 116.3787],
      ['颐和园', '新建宫门路19号', 39.9999, 116.2755],
    ],
  },
  {
    name: '上海市',
    latitude: 31.2304,
    longitude: 121.4737,
    places: [
      ['外滩', '中山东一路', 31.24, 121.4905],
      ['东方明珠广播电视塔', '世纪大道1号', 31.2397, 121.4998],
      ['人民广场', '人民大道120号', 31.2313, 121.4755],
      ['豫园', '福佑路168号', 31.2272, 121.4921],
      ['上海虹桥站', '申贵路1500号', 31.1944, 121.3205],
    ],
  },
]

const LANDMARKS: Place[] = CITIES.flatMap(({ name: city, places }) =>
  places.map(([name, address, latitude, longitude]) => ({
    name,
    address: `${city}${address}`,
    latitude,
    longitude,
  })),
)

/** The places that a map of this scale names. */
export const namesAt = (zoom: number): readonly (Point & { name: string })[] =>
  zoom < 13 ? CITIES : LANDMARKS

const ROADS = ['翠柏', '文华', '学院', '建国', '延安', '清泰', '学士', '青年', '朝晖', '望江', '曙光']
const HIGHEST_NUMBER = 300
const KINDS = ['便利店', '公交站', '小区', '咖啡馆', '菜市场', '幼儿园', '停车场', '面馆']

/** A made-up place for a corner of streets where no known place is. */
function cornerAt(column: number, row: number): Place {
  const road = `${ROADS[column % ROADS.length]}路`
  const number = (row % HIGHEST_NUMBER) + 1
  const kind = KINDS[Math.floor(chance(road + number) * KINDS.length)]
  const point = pointOf({ x: (column + 0.5) * BLOCK, y: (row + 0.5) * BLOCK })
  return { name: `${road}${number}号${kind}`, address: `${road}${number}号`, ...point }
}

/** The known places and the corners within some metres, the nearest first. */
export function placesAround(point: Point, radius: number): (Place & { distance: number })[] {
  const { x, y } = spotOf(point)
  const [column, row] = [Math.floor(x / BLOCK), Math.floor(y / BLOCK)]
  const corners: Place[] = []
  for (let across = column - 4; across <= column + 4; across++)
    for (let down = row - 4; down <= row + 4; down++)
      if (chance(`${down},${across}`) > 0.6) corners.push(cornerAt(across, down))
  return [...LANDMARKS, ...corners]
    .map((place) => ({ ...place, distance: Math.round(metresBetween(point, place)) }))
    .filter(({ distance }) => distance <= radius)
    .sort((one, other) => one.distance - other.distance)
}

const CITY_M = 50_000

/** Where a point lies, in words. */
export function addressOf(point: Point): string {
  const city = CITIES.find((one) => metresBetween(one, point) < CITY_M)
  const { x, y } = spotOf(point)
  return `${city?.name ?? ''}${cornerAt(Math.floor(x / BLOCK), Math.floor(y / BLOCK)).address}`
}

/** Names come again after so many blocks: around its middle a city has each once. */
function cornersOf(city: City): Place[] {
  const { x, y } = spotOf(city)
  const [left, top] = [Math.floor(x / BLOCK - ROADS.length / 2), Math.floor(y / BLOCK - HIGHEST_NUMBER / 2)]
  return Array.from({ length: ROADS.length * HIGHEST_NUMBER }, (_, at) => {
    const corner = cornerAt(left + (at % ROADS.length), top + Math.floor(at / ROADS.length))
    return { ...corner, address: `${city.name}${corner.address}` }
  })
}

/** Those in the city around `here` come first, the nearest at the top. Elsewhere known places come before streets. */
export function placesNamed(words: string, here?: Point): Place[] {
  const distance = (place: Place) => (here ? Math.min(metresBetween(here, place), CITY_M) : CITY_M)
  return [...LANDMARKS, ...CITIES.flatMap(cornersOf)]
    .filter(({ name, address }) => `${name}\n${address}`.includes(words))
    .map((place) => ({ place, distance: distance(place) }))
    .sort((one, other) => one.distance - other.distance)
    .map(({ place }) => place)
}
