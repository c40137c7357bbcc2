#include "game/menu/earlier_menu.h"

#include "engine/core/members.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"

namespace {

const RegisterComponent<EarlierMenu> s_class;

constexpr EarlierScreen kScreens[] = {
    {"TitleScreen_UGUI", {"title_screen", "TitleScreen"}},
    {"CalendarScreen_UGUI", {"CalendarScreen", "CalendarScreen"}},
    // The garage.
    {"OwnedRobotScreen_UGUI", {"new_owned_robot_screen", "NewOwnedRobotScreen"}},
    {"NewPartsSelectionScreen_UGUI", {"NewPartsSelectionScreen", "NewPartsSelectionScreen"}},
    {"AnimationsSelectionScreen_UGUI", {"AnimationsSelectionScreen", "AnimationsSelectionScreen"}},
    {"PaintShopScreen_UGUI", {"paint_shop_screen", "PaintShopScreen"}},
    {"NewUpgradeScreen_UGUI", {"upgrade_internal_parts_new", "NewUpgradeScreen"}},
    {"LegendRobotSelectionScreen_UGUI", {"LegendRobotSelectionScreen", "LegendRobotSelectionScreen"}},
    {"InstantConversionPopup_UGUI", {"InstantConversionPopup", "InstantConversionPopup"}},
    {"", {"CreateEditRobotSceen", "CreateEditRobotSceen"}},
    // The career.
    {"NewModeSelectionScreen_UGUI", {"mode_selection_screen", "NewModeSelectionScreen"}},
    {"CareerScreen_UGUI", {"CareerScreen", "CareerScreen"}},
    {"ByorPreFightScreen_UGUI", {"ByorPrefightScreen", "ByorPrefightScreen"}},
    {"CareerRewardScreen_UGUI", {"rewardscreen_update", "NewRewardscreen"}},
    {"TagModeUnlockPopup_UGUI", {"TagModeUnlockPopUp", "TagModeUnlockPopUp"}},
    // The challenges.
    {"ChallengesModeSelection_UGUI", {"challenge_mode_selection", "ChallengesModeSelection"}},
    {"ChallengeSelectionScreen_UGUI", {"challenge_selection_screen", "ChallengeSelectionScreen"}},
    {"ChallengeScreen_UGUI", {"challenge_screen_new", "ChallengesScreen"}},
    {"ChallengeFightScreen_UGUI", {"challenge_fights_screen", "Challenge_FightsScreen"}},
    {"ChallengeRewardScreen_UGUI", {"challenge_reward_screen", "Challenge_RewardScreen"}},
    {"DailyChallengeMilestonePopup_UGUI", {"DailyChallengeMilestonePopup", "DailyChallengeMilestonePopup"}},
    {"DailyChallenge_RewardsPopUp_UGUI", {"DailyChallenge_RewardsPopUp", "DailyChallenge_RewardsPopUp"}},
    {"TimeBasedChallengePopup_UGUI", {"TimeBasedChallengePopup", "TimeBasedChallengePopup"}},
};

}  // namespace

void EarlierMenu::Describe(Members& m) { m("scene", scene)("screen", screen); }

void EarlierMenu::Start() {
  if (!screen.empty()) Globals::LastScreenInfo::m_CurrentScreen = screen;
  if (!scene.empty()) ChangeScene(eLoadingType::LOADING6, scene);
}

std::span<const EarlierScreen> EarlierScreens() { return kScreens; }

std::string_view ClassInThisMenu(std::string_view className) {
  if (!EarlierMenu::isOn) return className;
  const auto* earlier = std::ranges::find(kScreens, className, &EarlierScreen::currentClass);
  return earlier != std::end(kScreens) ? earlier->layout.className : className;
}
