#include "game/challenges/ch_static_data.h"

#include "game/challenges/challenges_info.h"

ChCategory* ChStaticData::GetSelectedCat() { return ChallengesInfo::Instance().GetChCategory(m_CHCatSelected); }

ChChallenge* ChStaticData::GetSelectedCh() { return ChallengesInfo::Instance().GetChallenge(m_CHSelectedChKey); }

ChFight* ChStaticData::GetSelectedFt() {
  ChChallenge* challenge = GetSelectedCh();
  return challenge ? challenge->GetFight(m_CHFtSelected) : nullptr;
}

std::string ChStaticData::FightId() { return fmt::format("{}_{}", m_CHSelectedChKey, m_CHFtSelected); }
