#include "game/challenges/fight_attempts.h"

#include "game/career/upper_offers.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/state/labels/globals_text.h"

namespace {

std::string chFtAttemptKey;  // the fight that is counted
int chFtAttemptCount = 0;

std::string KeyOfFight() {
  const ChFight* fight = ChStaticData::GetSelectedFt();
  return fight ? fight->m_Key : "";
}

}  // namespace

/// "CH3_F2" is fight 2 of challenge 3.
std::optional<AdMonetizationInfo> FightAttempts::FindRule() {
  const std::string key = KeyOfFight();
  const std::vector<std::string> fields = Globals::Split(key, '_');
  if (fields.size() != 2 || key.find("TIME") != key.npos) return {};
  const auto rule = UpperOffers::IsAdAvailable({.mode = eGameModes::CHALLENGE,
                                                .region = Globals::ExtractNumber(fields[0]),
                                                .fightNo = Globals::ExtractNumber(fields[1]),
                                                .zone = eZoneId::PREFIGHT});
  return rule && rule->bIsActive ? rule : std::nullopt;
}

bool FightAttempts::IsDue(const AdMonetizationInfo& rule) {
  return Globals::Equals(chFtAttemptKey, KeyOfFight()) && chFtAttemptCount == rule.iAttempts;
}

void FightAttempts::Count() {
  const std::string key = KeyOfFight();
  if (!Globals::Equals(key, chFtAttemptKey)) {
    chFtAttemptKey = key;
    chFtAttemptCount = 1;
    return;
  }
  const auto rule = FindRule();
  ++chFtAttemptCount;
  if (!rule || chFtAttemptCount > rule->iAttempts) chFtAttemptCount = 0;  // the offer comes again after as many tries
}

void FightAttempts::CountVideo() { ++chFtAttemptCount; }
