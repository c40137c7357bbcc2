#pragma once

/// How many copies of a part or a move the player has for the robots that he builds.
struct OwnedCopies {
  int m_iRemCnt = 0;  ///< total less used; below 0 when more were fitted than there are
  int m_iUsedCnt = 0;
  int m_iTotalCnt = 0;

  void Add(int count) { m_iRemCnt = (m_iTotalCnt += count) - m_iUsedCnt; }
  void Use(int count) { m_iRemCnt = m_iTotalCnt - (m_iUsedCnt += count); }
};
