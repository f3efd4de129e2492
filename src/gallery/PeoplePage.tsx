/*
 * Shows ten thousand made-up contacts in a list grouped by letter, to try that list at a large
 * size. PEOPLE is generated when the module loads, underLetters prepares it, and LetterList draws
 * the rows.
 */
import { useState } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { PageFrame } from '@/design/page/PageFrame'
import { underLetters } from '@/modules/im/records/people/underLetters'
import { LetterList } from '@/modules/im/views/LetterList'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

/**
 * The digit and the emoji at the end give some names that don't begin with a Chinese character.
 */
const FAMILY =
  '王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董潘袁蔡蒋余于杜叶程魏苏吕丁任卢姚沈姜欧1😀'
const GIVEN = '明红刚美强丽静伟芳娜敏磊军洋勇艳杰娟涛超'
const PEOPLE = Array.from({ length: 10_000 }, (_, at) => {
  // Spreading splits by code point and keeps the emoji whole; indexing the string would cut it
  // into halves.
  const names = [...FAMILY]
  // The nickname has two characters when at is a multiple of 7, such as 14, and three otherwise.
  // The 20 is the length of GIVEN.
  return {
    userID: String(at),
    nickname: `${names[at % names.length]}${GIVEN[at % 20]}${at % 7 ? GIVEN[at % 13] : ''}`,
  }
})

function PeoplePage() {
  // The initializer runs once per mount, so later renders don't group the people again.
  const [people] = useState(() => underLetters(PEOPLE))
  return (
    <PageFrame appBar={<TitleBar title="一万位联系人" />} padding={0}>
      <LetterList people={people} header={<div className={styles.card}>新的好友</div>}>
        {({ nickname }) => (
          <div className={styles.person}>
            <AvatarView nickname={nickname} />
            {nickname}
          </div>
        )}
      </LetterList>
    </PageFrame>
  )
}

export default definePage({ view: PeoplePage })
