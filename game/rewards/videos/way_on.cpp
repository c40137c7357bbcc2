#include "game/rewards/videos/way_on.h"

#include "engine/content/content_check.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"

namespace {

struct WayOn {
  const char* screenName;
  const char* className;
  const char* operation;
  bool isIntoFight = true;
};
constexpr WayOn kWaysOn[] = {
    {ScreenNames::BYOR_PREFIGHT_SCREEN, "ByorPreFightScreen_UGUI", "FightFunctionality"},
    {ScreenNames::REWARD, "CareerRewardScreen_UGUI", "NextButtonClick", false},
    {ScreenNames::CH_FIGHTS_SCREEN, "ChallengeFightScreen_UGUI", "FightFunctionality", false},
    {"TagPrefightScreen", "TagPrefightScreen", "NavigateToFightAfterAdReward"},
};
constexpr double kWatched = 0, kNotWatched = 1;  // the argument of those who want to know

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const WayOn& way : kWaysOn) WantsOperation(check, way.className, way.operation);
});

const WayOn* Find(const std::string& screenName) {
  const auto* way = std::ranges::find_if(kWaysOn, [&](const WayOn& way) { return screenName == way.screenName; });
  return way == std::end(kWaysOn) ? nullptr : way;
}

}  // namespace

void GoOnFrom(const std::string& screenName, bool hasWatched) {
  if (const WayOn* way = Find(screenName)) {
    ScreenCalls::Call(way->className, way->operation, hasWatched ? kWatched : kNotWatched);
  }
}

bool LeadsIntoFight(const std::string& screenName) {
  const WayOn* way = Find(screenName);
  return way && way->isIntoFight;
}
