#pragma once
#include <string>

#include "engine/core/date_time.h"

/// The days in which a calendar of daily logins runs.
struct Calendar {
  int m_iDays = 0;          ///< with a reward
  int m_iCooldownDays = 0;  ///< after them, in which it still runs
  int m_iTotalSets = 0;     ///< of rewards
  DateTime m_objStartDate;
  std::string m_sRewardSet;
  std::string m_sCalendarName;
  DateTime m_objExpiryDate;

  bool IsActive(DateTime serverDate) const { return m_objStartDate <= serverDate && serverDate < m_objExpiryDate; }
  int iTotalDays() const { return m_iDays + m_iCooldownDays; }
};
