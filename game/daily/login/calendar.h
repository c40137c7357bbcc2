#pragma once
#include <string>

#include "engine/core/date_time.h"

/// One calendar of login rewards. Its days begin at midnight UTC.
struct Calendar {
  int m_iDays = 0;                           ///< that bring a reward
  int m_iCooldownDays = 0;                   ///< on which it still stands after them
  DateTime m_objStartDate, m_objExpiryDate;  ///< its first day, and the first one after its end
  std::string m_sRewardSet;                  ///< the table of its rewards
  std::string m_sCalendarName;               ///< in the save

  bool IsActive(DateTime date) const { return m_objStartDate <= date && date < m_objExpiryDate; }
};
