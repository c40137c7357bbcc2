#include "game/career/push_reward_data.h"

#include "game/state/table_lines.h"

const PushRewardData& PushRewardData::Instance() {
  static const PushRewardData instance;
  return instance;
}

PushRewardData::PushRewardData() {
  constexpr const char* kTable = "push_note_rewards.txt";
  size_t lines = 0;
  ReadTable(kTable, [&](const TableLine& line) {
    if (lines == m_PushDeveloperRewardData.size()) throw std::runtime_error("there are only three gifts");
    PushDeveloperRewardData& place = m_PushDeveloperRewardData[lines++];  // not active when the line is broken
    place = {.m_pushNumber = line.Int(0),
             .m_Category = line.Text(1),
             .m_Type = line.Text(2),
             .m_Param1 = line.Text(3),
             .m_Param2 = line.Text(4),
             .m_Qty = line.Int(5),
             .m_Active = line.Int(6),
             .m_TimeInMinutes = line.Int(7)};
  });
}
