#include "game/garage/moves/animations_selection_screen_ugui.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/garage/garage_calls.h"
#include "game/garage/moves/move_names.h"
#include "game/garage/moves/robot_moves.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_anims.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/owned_anims.h"

namespace {

using namespace ScreenCalls;
using Screen = AnimationsSelectionScreen_UGUI;

const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("AddFreeMoveReward", &Screen::AddFreeMoveReward);

std::shared_ptr<CustomRobotData>& Robot() { return MainController::m_objCustomRobotData; }
RobotMoves Moves() { return RobotMoves(Robot()); }

void Report(const std::string& event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

}  // namespace

std::string MoveEventDetails(const char* what, CustomRobotData& robot, const RobotAnimData& move) {
  return fmt::format("{};{};Custom_{};{};{};{};{}", what, UpgradeEvents::Progress(), robot.m_custom_robot_slot,
                     robot.CustomRobotHPS().Rank(), NameOf(MoveNames::GetAnimCategory(move.m_eAnimType)),
                     NameOf(move.m_eAnimType), Globals::ToLower(move.m_sRobotName));
}

void AnimationsSelectionScreen_UGUI::Created() {
  for (RadioButton* tab : m_types->GetAllBelow<RadioButton>()) {
    tab->changed.Add(this, &Screen::CallbackAnimTypeSelected);
  }
  m_transPricingSection->bought.Add([this](const MoneyPrice& price) { Buy(price); });
  m_transPricingSection->videoWanted.Add([this] { CallbackVideoPlayBtnClicked(); });
  m_transPricingSection->closed.Add([this] {
    PlayTap();
    CloseBuySection();
  });
  m_btnBuild->clicked.Add([this](Control&) { LeaveTo(ScreenNames::NEW_PARTS_SELECTION_SCREEN, "Build"); });
  m_btnPaint->clicked.Add([this](Control&) { LeaveTo(ScreenNames::PAINT_SHOP_SCREEN, "Paint"); });
  m_transTutorialBg->clicked.Add([this](Control&) {
    Globals::bIsMovesTutorialActive = false;
    ShowTutorial(false);
  });
}

void AnimationsSelectionScreen_UGUI::Start() { object->SetActive(false); }

// ---- As a screen ----

void AnimationsSelectionScreen_UGUI::ShowScreen(int, int) {
  GarageCalls::TakeSelectedRobot();
  object->SetActive(true);
  m_moves->SetActive(Robot() != nullptr);
  if (!Robot()) {  // stock robots keep their moves
    ShowTutorial(false);
    return In(0, "no built robot", [] { Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN); });
  }
  using enum eUGUIScreenPanels;
  ShowPanels({BackgroundPanel, InnerWindowPanel, UserDataPanel, HomeScreen3DRobot});
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
  ShowTutorial(Globals::bIsMovesTutorialActive);
}

void AnimationsSelectionScreen_UGUI::UpdateScreen() {
  if (!Robot()) return;
  Menu().LoadRobot();
  if (MainController::m_objCustomRobot) MainController::m_objCustomRobot->AttachRootMotionWithStanceAnim();
  m_txtRobotName->SetText(PlayerText::InCapitals(Robot()->m_custom_robot_display_name));
  m_txtRobotRank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + " " +
                          std::to_string(Robot()->CustomRobotHPS().Rank()));
  paintbadge->SetActive(Globals::bIsPaintShopTutorialActive);
  CreateAnimsScrollList(FirstType());
}

void AnimationsSelectionScreen_UGUI::HideScreen() {
  if (IsActive() && MainController::m_objCustomRobot) {
    MainController::m_objCustomRobot->ResetAnimation();
    MainController::m_objCustomRobot->PlayDefaultAnimation();
  }
  CancelAll();
  m_untouchable = {};
  object->SetActive(false);
}

bool AnimationsSelectionScreen_UGUI::OnBackButtonPressed() {
  if (!IsActive()) return false;
  HidePanel();
  return true;
}

std::string AnimationsSelectionScreen_UGUI::GetBackScreenName() { return ScreenNames::NONE; }

void AnimationsSelectionScreen_UGUI::HandleBackKey() {
  Menu().SaveBYOR();
  if (!GarageCalls::LeaveThroughBackStack()) Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

void AnimationsSelectionScreen_UGUI::Update() {
  const std::shared_ptr<CustomRobot>& robot = MainController::m_objCustomRobot;
  if (!robot) return;
  robot->Update();
  GarageCalls::HoldCameraBehindPopups();
  for (const Ref<Button> button : {m_btnBuild.Get(), m_btnPaint.Get()}) button->SetInteractable(!robot->IsAnimating());
}

void AnimationsSelectionScreen_UGUI::LeaveTo(const char* screenName, const char* nameInEvents) {
  PlayTap();
  Report("Edit_Menu", nameInEvents);
  if (!MainController::m_objCustomRobot || !MainController::m_objCustomRobot->IsAnimating()) Open(screenName);
}

void AnimationsSelectionScreen_UGUI::ShowTutorial(bool isOn) {
  m_transTutorialBg->object->SetActive(isOn);
  m_transMovesTut->SetActive(isOn);
  m_moves->Need<Widget>().takesTaps = !isOn;
  isOn ? ModeTutorial::Raise(m_moves) : ModeTutorial::PutBack(m_moves);
}

// ---- The list ----

void AnimationsSelectionScreen_UGUI::CallbackAnimTypeSelected(Control& tab) {
  const auto type = EnumOf<eCustomRobotAnimTypes>(tab.object->Name());
  if (!tab.IsOn() || !type) return;
  PlayTap();
  CreateAnimsScrollList(*type);
}

void AnimationsSelectionScreen_UGUI::CreateAnimsScrollList(eCustomRobotAnimTypes type) {
  eSelAnimType = type;
  m_chosen = nullptr;
  m_tiles.clear();
  m_objAnimsScroll->Clear();
  for (const RobotAnimData* move : RobotAnims::Instance().GetRobotAnimList(type)) {
    Object* item = Object::Copy(*refObjAnimContainer, m_objAnimsScroll->Holder());
    item->SetName(fmt::format("{}_{}", static_cast<int>(type), Globals::ToLower(move->m_sRobotName)));
    item->SetActive(true);
    auto& tile = item->Need<Ugui_byor_anim_container>();
    tile.chosen.Add([this, move] { CallbackStoreAnimSelected(*move); });
    tile.buyWanted.Add([this, move] { CallbackBuyBtnClicked(*move); });
    tile.equipWanted.Add([this, move] { CallbackEquipBtnClicked(*move); });
    m_tiles.push_back({move, &tile});
  }
  const auto own =
      std::ranges::find_if(m_tiles, [&](const Tile& tile) { return Moves().Has(type, tile.move->m_sRobotName); });
  if (own != m_tiles.end()) ShowFitted(*own);
  m_objStoreBtnHeader->SetText(MoveNames::GetHeaderName(type));
  CloseBuySection();
}

void AnimationsSelectionScreen_UGUI::UpdateAnimsScrollList() {
  for (const auto& [move, tile] : m_tiles) {
    const OwnedAnimData* owned = OwnedAnims::Instance().GetOwnedAnim(move->m_sRobotName, eSelAnimType);
    tile->Show(*move, {.isChosen = move == m_chosen,
                       .isEquipped = Moves().Has(eSelAnimType, move->m_sRobotName),
                       .freeCopies = owned ? owned->m_iRemCnt : 0,
                       .isOnOffer = m_offer && m_offer->move == move});
  }
  for (RadioButton* tab : m_types->GetAllBelow<RadioButton>()) {
    const auto type = EnumOf<eCustomRobotAnimTypes>(tab->object->Name());
    tab->SetOnSilently(type == eSelAnimType);
    tab->object->Need("filled").SetActive(type && !Moves().Has(*type, ""));
  }
}

/// The robot shows it, unless it is its own one. Only the common moves are always worth a look.
void AnimationsSelectionScreen_UGUI::Choose(const RobotAnimData& move) {
  if (m_chosen == &move) return;
  m_chosen = &move;
  const bool isKnown = Moves().Has(eSelAnimType, move.m_sRobotName) && !RobotMoves::IsCommon(move.m_sRobotName);
  if (MainController::m_objCustomRobot && !isKnown) {
    MainController::m_objCustomRobot->SetAnimation(eSelAnimType, move.m_sRobotName);
  }
}

/// To look at a move takes the robot's own one out, until the player equips it again.
void AnimationsSelectionScreen_UGUI::CallbackStoreAnimSelected(const RobotAnimData& move) {
  Play(SoundEffect::Card_Flip_sfx);
  if (!Moves().Has(eSelAnimType, move.m_sRobotName)) Moves().Release(eSelAnimType);
  Choose(move);
  UpdateAnimsScrollList();
}

void AnimationsSelectionScreen_UGUI::CallbackEquipBtnClicked(const RobotAnimData& move) {
  PlayTap();
  Moves().Equip(eSelAnimType, move.m_sRobotName);
  Choose(move);
  CloseBuySection();
  Report("Custom_Moves", MoveEventDetails("Move_Equipped", *Robot(), move));
}
