#include "game/arena/result/fight_series.h"

#include "game/fight/critical_damage_system.h"
#include "game/fight/perks/mod_system.h"
#include "game/state/globals.h"

static constexpr const char* kCriticalHits = "critical_damage/critical_damage_LE.txt";

void FightSeries::AddResult(bool isWon) {
  m_listResult.resize(m_currFightNo);  // nothing is left of the series before
  ModSystem::Instance().ConsumeMod(static_cast<int>(m_currFightNo));
  m_listResult.push_back(isWon);
  ++m_currFightNo;
}

void FightSeries::GiveUp() {
  ModSystem::Instance().ConsumeMod(static_cast<int>(m_currFightNo));
  m_listResult.resize(m_currFightNo);
  m_listResult.resize(fights.size(), false);
}

void FightSeries::PrepareNext() const {
  const Fight& next = fights.at(m_currFightNo);
  Globals::playerRobot = next.own;
  Globals::opponentRobot = next.opponent;
  Globals::aiRipOffLevel = eRipOffLevel::Low;
  CriticalDamageSystem::Instance().ChooseTable(kCriticalHits);
}
