#include "game/fight/critical_damage_system.h"

#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

CriticalDamageSystem& CriticalDamageSystem::Instance() {
  static CriticalDamageSystem instance;
  return instance;
}

void CriticalDamageSystem::ChooseTable(const std::string& filename) {
  FightAnalysisData::Instance().m_CriticalDamageFileName = filename;
  if (!Globals::Equals(filename, "no")) ReadCriticalDamageData(filename);
}

void CriticalDamageSystem::ReadCriticalDamageData(const std::string& filename) {
  QV::Debug::Debug::Log(filename);
  m_CriticalDamageDataList.clear();
  ReadTable(filename, [this](const TableLine& line) {
    std::string range = line.Text(0);
    const size_t colon = range.find(':');
    if (colon == range.npos) throw std::runtime_error("\"from:to\" expected in the first column");
    range[colon] = ',';
    const TableLine ranks(range);
    m_CriticalDamageDataList.push_back(
        {ranks.Int(0), ranks.Int(1), line.Float(1), line.Int(2), line.Float(3), line.Int(4)});
  });
}

CriticalDamageItem CriticalDamageSystem::GetCriticalDamageItem(int rank_diff) const {
  for (const CriticalDamageItem& item : m_CriticalDamageDataList) {
    if (item.m_MinRank <= rank_diff && rank_diff <= item.m_MaxRank) return item;
  }
  return {};
}
