/*
 * Describes the tag mode as one constant table and hands it to the common mode controller; the
 * class adds no behaviour of its own. The table ties layouts, screens and popups together by name:
 * each screen or popup carries the name that stands second in its layout's pair. The content check
 * reads the same table as the controller, so a change here reaches both.
 */
#include "game/tagteam/screens/tag_ui_controller.h"

#include "engine/content/content_check.h"

namespace {

using enum ePopupType;

// The name fills the first two members of the route alike; `walletName` stays null unless a screen
// gives one. `after` comes by value, so it can be moved into the route.
MenuRoute Screen(const char* name, const char* walletName = nullptr, std::vector<BarStep> after = {}) {
  return {name, name, walletName, MenuView::Other, false, {BarStep::Show}, std::move(after)};
}

// A new screen or popup needs its name in `layouts` too, letter for letter: "TagPaidHeathPopup" is
// spelt the same in both places. The table stands above the two registrations because objects of
// one source file are built from top to bottom.
const ModeScreens s_mode{
    .controller = eGameControllers::TagController,
    .recordedAs = eController::TAG_CONTROLLER,
    .fights = eGameModes::TAG_MODE,
    .layouts = {{"menu_scene_prefab/TagLadderSelectionScreen", "TagLadderSelectionScreen"},
                {"menu_scene_prefab/TagMapScreen", "TagMapScreen"},
                {"menu_scene_prefab/TagPrefightScreen", "TagPrefightScreen"},
                {"menu_scene_prefab/TagRosterScreen", "TagRosterScreen"},
                {"menu_scene_prefab/TagResultScreen", "TagResultScreen"},
                {"menuprefabs/TagTeam/TagRewardsPopup", "TagRewardsPopup"},
                {"menuprefabs/TagTeam/TagOfferPopup", "TagOfferPopup"},
                {"menuprefabs/TagTeam/TagQuestPopup", "TagQuestPopup"},
                {"menuprefabs/TagTeam/tag_help_popup", "TagHelpPopUp"},
                {"menuprefabs/TagTeam/tag_paid_health_layout_popup", "TagPaidHeathPopup"},
                {"menu_scene_prefab/TagReplayabilityUnlockedPopup", "TagReplayabilityUnlockedPopup"},
                {"menu_scene_prefab/TagElementPopup", "TagElementPopUp"},
                {"menu_scene_prefab/TagEqualizePopup", "TagEqualizePopup"},
                {"menu_scene_prefab/TagEquipBoostPopup", "TagEquipBoostPopup"},
                {"menu_scene_prefab/TagMixBoostPopup", "TagMixBoostPopup"}},
    .screens = {Screen("TagLadderSelectionScreen"), Screen("TagMapScreen"),
                Screen("TagPrefightScreen", "PreFight_Screen"), Screen("TagRosterScreen"),
                Screen("TagResultScreen", "Result_Screen", {BarStep::HideBack})},
    .popups = {{TAG_REWARDS_POPUP, "TagRewardsPopup"},
               {TAG_OFFER_POPUP, "TagOfferPopup"},
               {TAG_QUEST_POPUP, "TagQuestPopup"},
               {TAG_HELP_POPUP, "TagHelpPopUp"},
               {TAG_PAID_HEALTH_POPUP, "TagPaidHeathPopup", "HandleBackKey"},
               {TAG_REPLAYABILITY_UNLOCKED_POPUP, "TagReplayabilityUnlockedPopup"},
               {TAG_ELEMENT_INFO_POPUP, "TagElementPopUp"},
               {TAG_EQUALIZE_POPUP, "TagEqualizePopup", "HandleBackKey"},
               {TAG_EQUIP_BOOST_POPUP, "TagEquipBoostPopup"},
               {TAG_MIX_BOOST_POPUP, "TagMixBoostPopup"}}};

const RegisterComponent<TagUIController> s_class;
const ContentQuestions s_questions([](ContentCheck& check) { s_mode.Check(check); });

}  // namespace

TagUIController::TagUIController() : ModeController(s_mode) {}
