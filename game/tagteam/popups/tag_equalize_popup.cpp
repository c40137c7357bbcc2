/*
 * Offers to raise the team's weaker robots to their opponents' strength before the fight.
 * TagEqualizing holds the gaps and prices, and the popup asks it anew whenever it draws, so
 * nothing here has to be kept in step. Both purchases check the cash first, then equalize, refresh
 * the user data and report the sale; after a single one the popup stays open, after all together
 * the fight follows.
 */
#include "game/tagteam/popups/tag_equalize_popup.h"

#include "engine/content/content_check.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/tag_equalizing.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

using Popup = TagEqualizePopup;
const auto s_class = RegisterComponent<Popup>().Operation("HandleBackKey", &Popup::HandleBackKey);

constexpr size_t kTeam = TagProgressionController::MAX_TEAM_SIZE;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"equalize_text", "equalized_text"}) check.Wants("text", text);
});

}  // namespace

void TagEqualizePopup::Start() {
  PopupMessageScreen::Start();
  for (size_t i = 0; i < kTeam; ++i) {
    CardOf(i).Need<Button>("equalize_btn").clicked.Add([this, i](Control&) { CallbackEqualizeBtnClicked(i); });
  }
  equalize_all_btn->clicked.Add([this](Control&) { CallbackEqualizeAllBtnClicked(); });
  object->Need<Button>("fight_btn").clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    TagCalls::GoToFight();
  });
  HideScreen();
}

void TagEqualizePopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  for (size_t i = 0; i < kTeam; ++i) ShowRobot(i);
  ShowPriceOfAll();
}

// Draws one robot from its current gap. A gap of 3 shows "+3" and a button with the price; at 0 or
// below the rank is cleared and the button is disabled with the "equalized" text, which also
// prevents paying twice.
void TagEqualizePopup::ShowRobot(size_t place) {
  const int gap = TagEqualizing::GapOf(place);
  Object& card = CardOf(place);
  card.Need<TagRobotCard>("robot").ShowOwn(
      *TagProgressionController::Instance().m_lstRosterRobots[place].r_playerRobotInfo);
  card.Need<Label>("equalized_rank").SetText(gap > 0 ? fmt::format("+{}", gap) : "");
  auto& button = card.Need<Button>("equalize_btn");
  button.SetInteractable(gap > 0);
  button.SetText(
      gap > 0 ? fmt::format("{} {} {}", GetValueText("equalize_text"), Globals::GOLD_SYMBOL, TagEqualizing::CostOfOne())
              : GetValueText("equalized_text"));
}

// The common price makes sense only for several robots: it shows with 2 weaker ones and goes away
// when a single purchase leaves 1.
void TagEqualizePopup::ShowPriceOfAll() {
  const bool isShown = TagEqualizing::WeakerRobots() > 1;
  pricing_section->object->SetActive(isShown);
  equalize_all_btn->object->SetActive(isShown);
  pricing_section->Show(TagEqualizing::CostOfAll());
}

void TagEqualizePopup::CallbackEqualizeBtnClicked(size_t place) {
  ScreenCalls::PlayTap();
  // One price holds for any robot, whatever its gap.
  const int price = TagEqualizing::CostOfOne();
  if (!TagCalls::CanPay(price, "TagEqualizePopup")) return;
  TagEqualizing::Equalize(place);
  PopupHost::UpdateUserData();
  ShowRobot(place);
  ShowPriceOfAll();
  TagEvents::SendHelpSale(TagEvents::kFightPopup, {"Equalize", "Equalize", fmt::format("Equalize_{}", place)}, price);
}

void TagEqualizePopup::CallbackEqualizeAllBtnClicked() {
  ScreenCalls::PlayTap();
  // Taken before EqualizeAll, because the report needs the price that applied while the robots
  // were still weaker.
  const int price = TagEqualizing::CostOfAll().cost;
  if (!TagCalls::CanPay(price, "TagEqualizePopup")) return;
  TagEqualizing::EqualizeAll();
  PopupHost::UpdateUserData();
  TagEvents::SendHelpSale(TagEvents::kFightPopup, {"Equalize", "Equalize"}, price);
  TagCalls::GoToFight();
}

// Back doesn't cancel the fight: it only declines the help.
void TagEqualizePopup::HandleBackKey() {
  PopupHost::Hide(ePopupType::TAG_EQUALIZE_POPUP);
  TagCalls::GoToFight();
}
