#include "game/state/globals_moments.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/widget.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

namespace {

std::string EndOfFight() {
  const UpperGame::Fight fight = UpperGame::GetFight();
  if (fight.isWon) return "fight_end";
  if (fight.mode == eGameModes::TOURNAMENT && fight.tier == 0) {
    if (fight.tournamentFightNo == 4) return "fight_lost_tier_1_fight_4";
    if (fight.tournamentFightNo == 5) return "fight_lost_tier_1_fight_5";
  }
  int& lost = UserData::Instance().iConsecutiveFightLost;
  if (lost != 3) return "lost_fight";
  lost = 0;
  return "consecutive_3_fight_lost";
}

}  // namespace

std::string Globals::CallPlacement(const std::string& aType) {
  const std::string moment = Equals(aType, "match_end") ? EndOfFight() : aType;
  QV::Debug::Debug::Log(std::string(112, '-') + "PH event:" + moment);
  return moment;
}

void Globals::EnableDisable2DChristmaxDecoration(Object* parent) {
  if (!parent) return;
  for (Button* button : parent->GetAllBelow<Button>(true)) {
    if (button->object->Tag() != "SNOW_DECORATION") continue;
    button->object->SetActive(bIsChristmaxFestivalFlag);
    if (auto* widget = button->object->Get<Widget>()) widget->takesTaps = false;
  }
}
