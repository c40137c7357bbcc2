#include "game/career/tier_looks.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/career/tournament.h"
#include "game/menu/base_screen.h"
#include "game/state/utility_pictures.h"

namespace {

// The last two have no look of their own: they are built from the player's parts, each in another element.
constexpr const char* kBuiltBoss = "voriv";
constexpr const char* kLastBoss = "voriv_electric";
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* boss : {kBuiltBoss, kLastBoss}) check.WantsAsset<Picture>(Utility::PortraitPath(boss));
});

}  // namespace

std::string TierName(int tier) { return BaseScreen::GetValueText(std::to_string(tier) + "_fullname_text"); }

std::string PortraitOfBoss(int tier) {
  const Tournament& tournament = Tournament::Instance();
  const CareerFight& fight = tournament.GetTournamentFightInfo(tier, tournament.GetTotalFights(tier) - 1);
  if (!IsBuiltRobotCode(fight.m_OpponentRobot)) return fight.m_strRobotName;
  return tier == Tournament::GetTierCount() - 1 ? kLastBoss : kBuiltBoss;
}
