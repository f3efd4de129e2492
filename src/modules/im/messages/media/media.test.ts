/*
 * Checks the small helpers for media in chats: types and icons by file name, the local names of
 * files, and the address of a map picture.
 */
import { expect, it } from 'vitest'
import { settings } from '@/settings'
import { fileIcon, historyFileIcon } from './fileIcon'
import { allowImageType, getMediaType } from './mediaTypes'
import pdf from './pictures/file_pdf.svg'
import ppt from './pictures/file_ppt.svg'
import unknown from './pictures/file_unknown.svg'
import word from './pictures/file_word.svg'
import zip from './pictures/file_zip.svg'
import { localName } from './previewFile'
import { smallMapUrl } from './smallMapUrl'

it('knows the types of media by their names', () => {
  expect(['/a/b/PHOTO.JPG', 'clip.mov', 'clip.mkv', 'README'].map(getMediaType)).toEqual([
    'image/jpeg',
    'video/mov',
    null,
    null,
  ])
  expect(['image/heic', 'image/tiff', null].map(allowImageType)).toEqual([true, false, false])
  // A pptx has no icon here but has one in the history below, because the two functions use
  // separate tables.
  expect(['a.PDF', 'b.docx', 'c.pptx', 'd.mp3'].map(fileIcon)).toEqual([pdf, word, unknown, unknown])
  // Only the last ending counts, so archive.tar.gz is looked up as gz, which has no icon.
  const kept = ['a.PDF', 'c.pptx', 'x.7z', 'archive.tar.gz', 'README'].map(historyFileIcon)
  expect(kept).toEqual([pdf, ppt, zip, unknown, unknown])
})

// The message's id goes between name and ending, and slashes vanish from both the name and the id.
it.each([
  ['report.final.pdf', 'abc', 'report_abc.pdf'],
  ['../../etc/passwd', 'a/b', '_ab.etcpasswd'],
  ['合同.docx', '1', '合同_1.docx'],
])('keeps %s of message %s as %s', (fileName, id, expected) => {
  expect(localName(fileName, id)).toBe(expected)
})

it('asks for a small map with the place in its middle', () => {
  // Latitude goes in first but longitude comes out first, and the whole number 121 is written as
  // 121.0.
  expect(smallMapUrl(31.2304, 121)).toBe(
    `${settings.mapUrl}/v3/staticmap?location=121.0,31.2304&zoom=16&size=220*120&scale=2&key=${settings.mapKey}`,
  )
})
