#include "game/tagteam/popups/tag_paid_heath_popup.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/toggle.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

using Popup = TagPaidHeathPopup;
const auto s_class = RegisterComponent<Popup>().Operation("HandleBackKey", &Popup::OnCloseButtonClicked);

constexpr size_t kPacks = TagProgressionController::MAX_ROSTER_SIZE;

const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "heal_selected_text"); });

std::string NameOfPack(size_t robots) { return fmt::format("pack_{}", robots); }

}  // namespace

void TagPaidHeathPopup::Start() {
  PopupMessageScreen::Start();
  for (Toggle* choice : popup_bg->GetAllBelow<Toggle>(true)) {
    choice->changed.Add([this](Control&) {
      ScreenCalls::PlayTap();
      ShowPrices();
    });
  }
  heal_selected->clicked.Add([this](Control&) { OnSelectedRobotPurchaseButtonClicked(); });
  get_now_btn->clicked.Add([this](Control&) { OnAllRobotPurchaseClicked(); });
  object->Need<Button>("popup_close_btn").clicked.Add([this](Control&) { OnCloseButtonClicked(); });
  HideScreen();
}

// ---- What it shows ----

void TagPaidHeathPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  m_robots = TagHealing::WoundedRobots();
  ShowRobots();
  UpdateTeam();
}

Object& TagPaidHeathPopup::CardOf(size_t robot) const { return m_pack->Need(fmt::format("robot_{}", robot)); }

void TagPaidHeathPopup::ShowRobots() {
  for (size_t i = 1; i <= kPacks; ++i) popup_bg->Need(NameOfPack(i)).SetActive(i == m_robots.size());
  if (m_robots.empty()) return;
  m_pack = &popup_bg->Need(NameOfPack(m_robots.size()));
  for (size_t i = 0; i < m_robots.size(); ++i) {
    const RosterRobot* robot = TagProgressionController::Instance().GetRosterRobot(m_robots[i]);
    CardOf(i).Need<TagRobotCard>().ShowOwn(*robot->r_playerRobotInfo);
    CardOf(i).Need<Toggle>("selection").SetOnSilently(i == 0);
  }
}

void TagPaidHeathPopup::UpdateTeam() {
  for (size_t i = 0; i < m_robots.size(); ++i) {
    const RosterRobot* robot = TagProgressionController::Instance().GetRosterRobot(m_robots[i]);
    const bool isWounded = robot && TagHealing::IsWounded(*robot);
    auto& choice = CardOf(i).Need<Toggle>("selection");
    choice.SetInteractable(isWounded);
    if (!isWounded) choice.SetOnSilently(false);
    CardOf(i).Need("done_bg").SetActive(!isWounded);
  }
  ShowPrices();
}

void TagPaidHeathPopup::ShowPrices() {
  const TagHealing::Sale some = m_healing.SaleOf(SelectedRobots()), all = m_healing.SaleOf(m_robots);
  heal_selected->object->SetActive(some.price.original > 0);
  heal_selected_caption->SetText(GetValueText("heal_selected_text", some.robots));
  selected_cost_text->SetText(Globals::GOLD_SYMBOL + std::to_string(some.price.original));
  heal_all->SetActive(TagHealing::WoundedRobots().size() > 1 && all.price.cost > 0);
  heal_all_price->Show(all.price);
}

// ---- What the player does ----

std::vector<std::string> TagPaidHeathPopup::SelectedRobots() const {
  std::vector<std::string> robots;
  for (size_t i = 0; i < m_robots.size(); ++i) {
    if (CardOf(i).Need<Toggle>("selection").IsOn()) robots.push_back(m_robots[i]);
  }
  return robots;
}

void TagPaidHeathPopup::Buy(const std::vector<std::string>& robots, int price, bool areAll) {
  ScreenCalls::PlayTap();
  if (!TagCalls::CanPay(price, "TagPaidHeathPopup")) return;
  TagHealing::Heal(robots, price);
  TagEvents::SendHealing(robots, areAll, price);
  PopupHost::UpdateUserData();
  UpdateTeam();
}

void TagPaidHeathPopup::OnSelectedRobotPurchaseButtonClicked() {
  const std::vector<std::string> robots = SelectedRobots();
  const TagHealing::Sale sale = m_healing.SaleOf(robots);
  Buy(robots, sale.price.original, false);
  TagEvents::SendHelpSale(TagEvents::kHealing, {fmt::format("Heal_Robot_Count.{}", sale.robots)}, sale.price.original);
}

void TagPaidHeathPopup::OnAllRobotPurchaseClicked() {
  const int price = m_healing.SaleOf(m_robots).price.cost;
  Buy(m_robots, price, true);
  TagEvents::SendHelpSale(TagEvents::kHealing, {"Heal_All"}, price);
}

void TagPaidHeathPopup::OnCloseButtonClicked() {
  ScreenCalls::PlayTap();
  TagEvents::SendHelpAction(TagEvents::kHealing, {"Close"});
  PopupHost::Hide(ePopupType::TAG_PAID_HEALTH_POPUP);
}
