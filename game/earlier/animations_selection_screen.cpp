#include "game/earlier/animations_selection_screen.h"

#include "engine/content/content_check.h"
#include "game/garage/garage_calls.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/robot_anims.h"
#include "game/sound/sound_effect.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eCustomRobotAnimTypes;
using Screen = AnimationsSelectionScreen;

const auto s_class = RegisterComponent<Screen>()
                         .Operation("CallbackSaveComplete", &Screen::CallbackSaveComplete)
                         .Operation("CallbackNewPaint", &Screen::CallbackNewPaint)
                         .Operation("LoadScreen", &Screen::LoadScreen);

std::string KeyOfHeavyMove(const RobotAnimData& move) { return Globals::ToLower(move.m_sRobotName) + "_heavymove"; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const RobotAnimData* move : RobotAnims::Instance().GetRobotAnimList(HEAVY_MOVE_2)) {
    if (!RobotMoves::IsCommon(move->m_sRobotName)) check.Wants("text", KeyOfHeavyMove(*move));
  }
});

bool HasAll(std::initializer_list<eCustomRobotAnimTypes> types) {
  return std::ranges::all_of(types, &Screen::IsSpecificAnimSelected);
}

/// The player is done with the robot that he has built.
void ReleaseRobot() {
  std::shared_ptr<CustomRobotData>& robot = MainController::m_objCustomRobotData;
  if (robot) UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  MainController::bIsEditRobot = false;
  RemoveRobotOnShow();
  robot = nullptr;
  GarageCalls::HoldCameraBehindPopups();
}

}  // namespace

// ---- The list ----

/// Back from another scene he finds the type that he chose last.
eCustomRobotAnimTypes AnimationsSelectionScreen::FirstType() const {
  return ScreenCalls::Menu().PreviousScreenName() == ScreenNames::NONE ? m_iIndex : INTRO;
}

void AnimationsSelectionScreen::CallbackAnimTypeSelected(Control& tab) {
  AnimationsSelectionScreen_UGUI::CallbackAnimTypeSelected(tab);
  if (tab.IsOn()) m_iIndex = eSelAnimType;
}

/// Not chosen, so that the robot plays it when the player taps it.
void AnimationsSelectionScreen::ShowFitted(const Tile& own) { m_objAnimsScroll->ScrollToItem(own.tile->object); }

void AnimationsSelectionScreen::ShowOffer(const RobotAnimData& move) {
  AnimationsSelectionScreen_UGUI::ShowOffer(move);
  or_text->SetActive(move.m_iPriceInCoins > 0 && move.m_iPriceInCash > 0);
  if (move.m_eAnimType < HEAVY_MOVE_2 || move.m_eAnimType > HEAVY_MOVE_5) return;
  const int number = static_cast<int>(move.m_eAnimType) - static_cast<int>(HEAVY_MOVE_1);
  m_objBuyAnimNameText->SetText(fmt::format("H{} {}", number, BaseScreen::GetValueText(KeyOfHeavyMove(move))));
}

// ---- What the robot has ----

bool AnimationsSelectionScreen::IsSpecificAnimSelected(eCustomRobotAnimTypes type) {
  return !RobotMoves(MainController::m_objCustomRobotData).Has(type, "");
}

bool AnimationsSelectionScreen::AllHeavyMovesSelected() {
  return HasAll({HEAVY_MOVE_2, HEAVY_MOVE_3, HEAVY_MOVE_4, HEAVY_MOVE_5});
}

bool AnimationsSelectionScreen::AllSpecialMovesSelected() {
  return HasAll({SPECIAL_MOVE_1, SPECIAL_MOVE_2, SPECIAL_MOVE_3});
}

/// The others need no choice.
bool AnimationsSelectionScreen::AllAnimationsSelected() {
  return HasAll({INTRO, SPECIAL_MOVE_1, RIPOFF, WIN}) && AllHeavyMovesSelected();
}

bool AnimationsSelectionScreen::IsUserHasEquipedAnyAnim() {
  const auto& moves = MainController::m_objCustomRobotData->m_custom_robot_anim_info;
  return std::ranges::any_of(moves, [](const std::string& move) { return !move.empty(); });
}

// ---- Other ways out ----

void AnimationsSelectionScreen::CallbackSaveComplete() {
  PopupManager_UGUI::ClosePopUpMessage();
  ReleaseRobot();
  LoadScreen();
}

void AnimationsSelectionScreen::CallbackNewPaint(Control* button) {
  const bool isYes = button && button->object->Name() == "yes_button";
  if (!isYes && !(button && button->object->Name() == "no_button")) return;
  ScreenCalls::Play(isYes ? SoundEffect::Button_Tap_Positive : SoundEffect::Button_Tap_Negative);
  PopupManager_UGUI::ClosePopUpMessage();
  ReleaseRobot();
  ScreenCalls::Open(isYes ? ScreenNames::PAINT_SHOP_SCREEN : ScreenNames::TITLE);
}

void AnimationsSelectionScreen::LoadScreen() { ScreenCalls::Open(ScreenNames::CAREER_SCREEN); }
