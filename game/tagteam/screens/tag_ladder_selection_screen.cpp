#include "game/tagteam/screens/tag_ladder_selection_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "engine/ui/widget_tweens.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/widgets/turn_card_over.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_progression_controller.h"

using enum eTagLadderType;

namespace {

const RegisterComponent<TagLadderSelectionScreen> s_class;

constexpr eTagLadderType kOrder[] = {TAG_LADDER_1, TAG_LADDER_0, TAG_LADDER_3, TAG_LADDER_2};

std::string CardOf(eTagLadderType type) {
  return fmt::format("menuprefabs/TagTeam/TagLadderContainer{}", static_cast<int>(type));
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const eTagLadderType type : kOrder) check.WantsAsset<Template>(CardOf(type));
});

/// The player has no robot that may climb it.
bool IsLocked(eTagLadderType type) {
  if (type == TAG_LADDER_2) return COwnedRobotsInfo::Instance().GetOwnedRobotsList().IsEmpty();
  return type == TAG_LADDER_3 && !CustomRobotHandler::Instance().IsElementRobotOwned();
}

/// From 0 to 1.
float Progress(eTagLadderType type) {
  const TagProgressionController& teams = TagProgressionController::Instance();
  const int fights = teams.noOfFights.at(static_cast<size_t>(type));
  return fights > 0 ? static_cast<float>(teams.GetLadderCheckPoint(type)) / static_cast<float>(fights) : 0;
}

}  // namespace

void TagLadderSelectionScreen::Start() {
  BaseScreen::Start();
  m_objSupportBtn->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    PopupHost::Show(ePopupType::TAG_HELP_POPUP);
  });
  HideScreen();
}

void TagLadderSelectionScreen::ShowScreen(int, int) {
  object->SetActive(true);
  CreateTagUIScrollList();
  ChangSpriteTextObject();
  Warn(nullptr);
}

void TagLadderSelectionScreen::CreateTagUIScrollList() {
  m_scrollList->Clear();
  for (const eTagLadderType type : kOrder) {
    if (Object* card = CreateFromResource(CardOf(type), m_scrollList->Holder())) FillCard(*card, type);
  }
}

void TagLadderSelectionScreen::FillCard(Object& card, eTagLadderType type) {
  card.Need<Button>("selection_btn").clicked.Add([this, type](Control&) { OnCreateRosterBtnPressed(type); });
  const Ref<Object> front = &card.Need("NormalSide"), back = &card.Need("FlippedSide");
  card.Need<Button>("Info_button").clicked.Add([=, this](Control&) { StartRoutine(TurnCardOver(this, front, back)); });
  card.Need<Button>("popup_close_btn").clicked.Add([=, this](Control&) {
    StartRoutine(TurnCardOver(this, back, front));
  });
  card.Need("lock").SetActive(IsLocked(type));
  const float progress = Progress(type);
  card.Need<ProgressBar>("progress_bar").SetValue(progress);
  card.Need<Label>("progress_text").SetText(fmt::format("{}%", static_cast<int>(progress * 100)));
}

void TagLadderSelectionScreen::OnCreateRosterBtnPressed(eTagLadderType type) {
  ScreenCalls::PlayTap();
  if (IsLocked(type)) return Warn(type == TAG_LADDER_2 ? legend_warning : rps_warning);
  TagProgressionController::Instance().SetSelectedLadderType(type);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Tag_Explore", Globals::ToLower(NameOf(type)));
  TagUIController::Find().ShowScreen("TagRosterScreen");
}

/// Fades in one of the two, or hides both.
void TagLadderSelectionScreen::Warn(Object* warning) {
  for (const Ref<Object> each : {legend_warning.Get(), rps_warning.Get()}) Tweens::Fade(each, 0, {0});
  if (warning) Tweens::Fade(warning, 1, {.seconds = 0.4f});
}
