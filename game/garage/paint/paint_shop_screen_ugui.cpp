#include "game/garage/paint/paint_shop_screen_ugui.h"

#include "engine/content/content_check.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/garage/garage_calls.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/color_pack_info.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"

namespace {

using namespace ScreenCalls;
using enum eRobotBodyColorOptions;
using Screen = PaintShopScreen_UGUI;

const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("AddFreePaintReward", &Screen::AddFreePaintReward);

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"METALLIC", "GLOSSY", "MATTE"}) check.Wants("text", text);  // on the tabs
});

constexpr const char* kGarage = ScreenNames::NEW_OWNED_ROBOT_SCREEN;

/// Saving a built robot makes it anew, so nobody keeps it.
PlayerRobotInfo* Robot() { return UserData::Instance().m_objSelectedRobot.get(); }
RobotColorPackInfo& Colors() { return Robot()->m_objRobotColorPackInfo; }

void PutOn(const SelectedColorInfo& color) {
  Colors().GetSelectedColorProperties(color.m_objBodyColorOption) = color;
  if (!MainController::m_objCustomRobot) return;
  MainController::m_objCustomRobot->SetPaintcolor(
      color.m_objBodyColorOption, RobotColorPackInfo::GetColorValue(color.m_objColorPackId, color.m_objColorIndex));
}

void PutOnFinish(eTextureType finish) {
  Colors().SetSelectedTexture(finish);
  if (MainController::m_objCustomRobot) MainController::m_objCustomRobot->SetTextureType(finish);
}

void Report(const std::string& event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

}  // namespace

void PaintShopScreen_UGUI::Created() {
  for (Object* place : m_places->Children())
    place->Need<RadioButton>().changed.Add(this, &Screen::CallbackColorTypeSelected);
  for (Object* finish : m_finishes->Children()) {
    finish->Need<RadioButton>().changed.Add(this, &Screen::CallbackTextureTypeSelected);
  }
  DEFAULT_COLOR->clicked.Add([this](Control&) { CallbackResetBtnClicked(); });
  m_transBuySection->bought.Add([this] { Buy(); });
  m_transBuySection->videoWanted.Add([this] { CallbackVideoPlayBtnClicked(); });
  m_transBuySection->closed.Add([this] {
    PlayTap();
    CallbackCloseBuySection();
  });
  m_btnBuild->clicked.Add([this](Control&) {
    PlayTap();
    Report("Edit_Menu", "Build");
    LeaveTo(ScreenNames::NEW_PARTS_SELECTION_SCREEN);
  });
  m_btnMoves->clicked.Add([this](Control&) {
    PlayTap();
    Report("Edit_Menu", "Moves");
    LeaveTo(ScreenNames::ANIMATIONS_SELECTION_SCREEN);
  });
  m_transTutorialBg->clicked.Add([this](Control&) { CallbackTapToContinue(); });
}

void PaintShopScreen_UGUI::Start() { object->SetActive(false); }

// ---- As a screen ----

void PaintShopScreen_UGUI::ShowScreen(int, int) {
  using enum eUGUIScreenPanels;
  ShowPanels({BackgroundPanel, InnerWindowPanel, UserDataPanel, HomeScreen3DRobot});
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
  ShowTutorial(Globals::bIsPaintShopTutorialActive);
}

void PaintShopScreen_UGUI::UpdateScreen() {
  const std::shared_ptr<PlayerRobotInfo> robot = GarageCalls::TakeSelectedRobot();
  m_transColorSection->SetActive(robot != nullptr);
  if (!robot) return;
  Menu().LoadRobot();
  if (MainController::m_objCustomRobot) MainController::m_objCustomRobot->ApplyEquippedColor();
  m_txtRobotName->SetText(PlayerText::InCapitals(Globals::GivenNameOf(*robot)));
  m_txtRobotRank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + " " +
                          std::to_string(robot->MyAPS().Rank()));
  m_btnBuild->object->SetActive(robot->m_bIsCustomRobot);
  m_btnMoves->object->SetActive(robot->m_bIsCustomRobot);
  const Trials trials = std::exchange(m_trials, {});
  if (trials.robotName == robot->m_strRobotName && !trials.colors.empty()) {
    std::ranges::for_each(trials.colors, &PutOn);
    PutOnFinish(trials.finish);
  }
  LoadColorPacks();
  CallbackCloseBuySection();
  ScrollToCurrent();
}

/// Also when he goes to the store or the inbox: nobody fights in colours that he has only tried on.
void PaintShopScreen_UGUI::HideScreen() {
  if (IsActive() && Robot()) {
    m_trials = {Robot()->m_strRobotName, {}, Colors().SelectedTexture()};
    for (const auto place : {MAIN_COLOR, SECOND_COLOR, THIRD_COLOR}) {
      const SelectedColorInfo& color = Colors().GetSelectedColorProperties(place);
      const bool isKept = Colors().IsDefaultColorSet(place) || Colors().IsColorPackPurchased(color.m_objColorPackId);
      if (!isKept) m_trials.colors.push_back(color);
    }
    SavePaint();
  }
  CancelAll();
  m_untouchable = {};
  object->SetActive(false);
}

bool PaintShopScreen_UGUI::OnBackButtonPressed() {
  if (!IsActive()) return false;
  HidePanel();
  return true;
}

std::string PaintShopScreen_UGUI::GetBackScreenName() { return ScreenNames::NONE; }
void PaintShopScreen_UGUI::HandleBackKey() { LeaveTo(kGarage); }
void PaintShopScreen_UGUI::Update() { GarageCalls::HoldCameraBehindPopups(); }

// ---- What it shows ----

SelectedColorInfo& PaintShopScreen_UGUI::Current() const {
  return Colors().GetSelectedColorProperties(m_eCurrBodyColorOption);
}

/// What they cost depends on the robot.
void PaintShopScreen_UGUI::LoadColorPacks() {
  for (const Tile& old : m_listColorPacks) m_objColorScrollList->Remove(old.tile->object);
  m_listColorPacks.clear();
  for (const ColorPack* pack : ColorPackInfo::Instance().GetColorPacksForRobot(Robot()->m_strRobotName)) {
    Object* item = Object::Copy(*refColorContainer, m_objColorScrollList->Holder());
    item->SetName(NameOf(pack->m_objPackId));
    item->SetActive(true);
    auto& tile = item->Need<ColorPackTile>();
    tile.chosen.Add([this, id = pack->m_objPackId](int color) { CallbackColorSelected(id, color); });
    tile.buyWanted.Add([this] { CallbackBuyButtonClicked(); });
    m_listColorPacks.push_back({pack, &tile});
  }
}

void PaintShopScreen_UGUI::Refresh() {
  ShowPlaces();
  const SelectedColorInfo& current = Current();
  DEFAULT_COLOR->object->Need("sale_tag").SetActive(current.m_objColorPackId == COLOR_PACK_ID::DEFAULT_COLOR);
  for (const auto& [pack, tile] : m_listColorPacks) {
    const bool isChosen = pack->m_objPackId == current.m_objColorPackId;
    tile->Show(*pack, {.chosenColor = isChosen ? current.m_objColorIndex : 0,
                       .isOwned = Colors().IsColorPackPurchased(pack->m_objPackId),
                       .isOnOffer = m_offer && m_offer->pack == pack->m_objPackId,
                       .finish = Colors().SelectedTexture()});
  }
}

void PaintShopScreen_UGUI::ScrollToCurrent() {
  const std::string pack = NameOf(Current().m_objColorPackId);  // so is its item in the list, also without a pack
  m_objColorScrollList->ScrollToItem(m_objColorScrollList->Holder()->FindChild(pack), SecondsToCurrent());
}

void PaintShopScreen_UGUI::ShowPlaces() {
  const eTextureType finish = Colors().SelectedTexture();
  for (Object* place : m_places->Children()) {
    const auto option = EnumOf<eRobotBodyColorOptions>(place->Name());
    if (!option) continue;
    const SelectedColorInfo& color = Colors().GetSelectedColorProperties(*option);
    const bool isDefault = Colors().IsDefaultColorSet(*option);
    place->Need<RadioButton>().SetOnSilently(*option == m_eCurrBodyColorOption);
    place->Need<Panel>("paint").tint =
        isDefault ? *ColorOf("dim") : RobotColorPackInfo::GetColorValue(color.m_objColorPackId, color.m_objColorIndex);
    place->Need("kept").SetActive(isDefault || Colors().IsColorPackPurchased(color.m_objColorPackId));
    ShowFinish(*place, finish);
  }
  for (Object* button : m_finishes->Children()) {
    button->Need<RadioButton>().SetOnSilently(button->Name() == NameOf(finish));
  }
}

// ---- What the player chooses ----

void PaintShopScreen_UGUI::CallbackColorTypeSelected(Control& place) {
  const auto option = EnumOf<eRobotBodyColorOptions>(place.object->Name());
  if (!place.IsOn() || !option) return;
  PlayTap();
  m_eCurrBodyColorOption = *option;
  CallbackCloseBuySection();
  ScrollToCurrent();
}

void PaintShopScreen_UGUI::CallbackTextureTypeSelected(Control& finish) {
  const auto chosen = EnumOf<eTextureType>(finish.object->Name());
  if (!finish.IsOn() || !chosen) return;
  PlayTap();
  PutOnFinish(*chosen);
  Refresh();
}

void PaintShopScreen_UGUI::CallbackColorSelected(COLOR_PACK_ID pack, int color) {
  const SelectedColorInfo& current = Current();
  if (current.m_objColorPackId == pack && current.m_objColorIndex == color) return;
  Play(SoundEffect::Card_Flip_sfx);
  PutOn({m_eCurrBodyColorOption, pack, color});
  if (Colors().IsColorPackPurchased(pack)) Colors().SaveAppliedColorForBodyColorType(m_eCurrBodyColorOption);
  CallbackCloseBuySection();
}

/// Saved when he leaves.
void PaintShopScreen_UGUI::CallbackResetBtnClicked() {
  SelectedColorInfo& current = Current();
  if (current.m_objColorPackId == COLOR_PACK_ID::DEFAULT_COLOR) return;
  Play(SoundEffect::Card_Flip_sfx);
  current.m_objColorPackId = COLOR_PACK_ID::DEFAULT_COLOR;
  current.m_objColorIndex = 1;
  if (MainController::m_objCustomRobot) {
    MainController::m_objCustomRobot->ResetColortoDefault(m_eCurrBodyColorOption);
  }
  CallbackCloseBuySection();
}

void PaintShopScreen_UGUI::ShowTutorial(bool isOn) {
  m_transTutorialBg->object->SetActive(isOn);
  m_transColorTutorial->SetActive(isOn);
  m_transColorSection->Need<Widget>().takesTaps = !isOn;
  isOn ? ModeTutorial::Raise(m_transColorSection) : ModeTutorial::PutBack(m_transColorSection);
}

void PaintShopScreen_UGUI::CallbackTapToContinue() {
  Globals::bIsPaintShopTutorialActive = false;
  ShowTutorial(false);
}

// ---- Ways out ----

void PaintShopScreen_UGUI::LeaveTo(const char* screenName) {
  NextScreenName = screenName;
  if (!Robot()) return OpenNextScreen();
  if (Colors().IsNonPurchasedColorPackSet()) {
    return Ask(
        "", "unpurchased_color_notification_text", [this](bool isYes) { CallBackUnpurchaseColor(isYes); }, [] {});
  }
  SavePaint();
  // The other screens of the workshop save the built robot when he leaves them.
  if (NextScreenName == kGarage && Robot()->m_bIsCustomRobot) Menu().SaveBYOR();
  OpenNextScreen();
}

void PaintShopScreen_UGUI::CallBackUnpurchaseColor(bool isYes) {
  if (isYes) {
    SavePaint();
    if (Robot()->m_bIsCustomRobot) Menu().SaveBYOR();
    OpenNextScreen();
  }
  Report("Save_Changes", (isYes ? "Yes;" : "No;") + Menu().CurrentScreenName());
}

/// What was only tried on turns back into the saved colours. A stock robot without any paint also has its own finish
/// again.
void PaintShopScreen_UGUI::SavePaint() const {
  Colors().SaveAppliedColorProperties();
  if (Colors().IsAllDefaultColorSet() && !Robot()->m_bIsCustomRobot) {
    Colors().SetSelectedTexture(RobotColorPackInfo::GetDefaultTextureType(Globals::ToLower(Robot()->m_strRobotName)));
  }
  if (MainController::m_objCustomRobot) MainController::m_objCustomRobot->ApplyEquippedColor();
}

void PaintShopScreen_UGUI::OpenNextScreen() const {
  if (NextScreenName == kGarage && GarageCalls::LeaveThroughBackStack()) return;
  if (NextScreenName == ScreenNames::ANIMATIONS_SELECTION_SCREEN && MainController::m_objCustomRobot) {
    MainController::m_objCustomRobot->AttachRootMotionWithStanceAnim();
  }
  Open(NextScreenName);
}
