// The challenges as the arena and the rest of the game know them.
#include "game/arena/fight_mode.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_result.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/challenges_qva.h"
#include "game/challenges/daily_challenge.h"
#include "game/garage/upper_garage.h"
#include "game/home/upper_home.h"
#include "game/menu/screen_names.h"
#include "game/reports/fight_reports.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

namespace {

class ChallengeMode final : public FightMode {
 public:
  ChallengeMode() : FightMode({eGameModes::CHALLENGE}) {}
  EnergyBattery& Battery() const override { return UserData::Instance().m_robotBattery; }
  int RequiredEnergy() const override {
    const ChFight* fight = ChStaticData::GetSelectedFt();
    return fight ? fight->m_EngConsumed : FightMode::RequiredEnergy();
  }
  FightChanges Changes() const override {
    const ChFight* fight = ChStaticData::GetSelectedFt();
    if (!fight) return {};
    FightChanges changes{.easeOfPlayer = fight->m_EaseoutDifficultyPL, .easeOfOpponent = fight->m_EaseoutDifficultyAI};
    for (const ChFight::ModifierData& modifier : fight->m_Modifiers) {
      changes.modifiers.emplace_back(modifier.m_Mod, Globals::ConvertToFloat(modifier.m_Val));
    }
    return changes;
  }
  WayOut ScreenBefore() const override {
    return {ScreenNames::CHALLENGE_SCREEN, "Menu3Dscene", Globals::eCurrLoadingType, {}};
  }
  void NotePause(const std::string& action) const override {
    ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_PAUSE, action);
  }
  void NoteRetryAnswer(const std::string& answer) const override {
    ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_RETRY, answer);
  }
  std::string SubGameMode() const override {
    const ChCategory* zone = ChStaticData::GetSelectedCat();
    return zone ? zone->m_Key : "";
  }
  std::string FightName() const override {
    const ChChallenge* challenge = ChStaticData::GetSelectedCh();
    return challenge ? fmt::format("{}_Fight{}", challenge->m_Key, ChStaticData::m_CHFtSelected + 1) : "";
  }
  std::string MileStoneString() const override {
    const DailyChallenge& today = DailyChallenge::Instance();
    return fmt::format("{}|0|{}|0", today.m_iCurrMilestone, today.m_iObjectiveTotalScore);
  }
  void ReportQuit() const override {
    Globals::SendBuffQVA(ChStaticData::FightId());
    PlayerWalletQVA::SetFightModePlayed();
    ChallengesQVA::SendChallengeModeFightEndQVA(0, false);
  }
  void Foresee(bool /*isWon*/) override { ChallengeResult::Instance().Foresee(); }
  void Settle() override {
    PlayerWalletQVA::SetFightModePlayed();
    ChallengeResult::Instance().FightEnded();
    UpperGame::UploadProgressionData();
  }
  WayOut ResultScreen() const override {
    WayOut way = FightMode::ResultScreen();
    way.screen = ScreenNames::CH_REWARD_SCREEN;
    return way;
  }
};

ChallengeMode s_mode;

const bool s_answers = [] {
  UpperHome::GetShareOfChallenges = [] { return ChallengesInfo::Instance().GetShareWon(); };
  UpperGarage::IsChallengeZoneOver = [](const std::string& zone) {
    return ChallengesInfo::Instance().IsChallengeZoneOver(zone);
  };
  return true;
}();

}  // namespace
