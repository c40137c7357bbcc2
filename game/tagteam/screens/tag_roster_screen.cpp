#include "game/tagteam/screens/tag_roster_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/fight_event_words.h"
#include "game/garage/garage_visits.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/tagteam/roster_quest.h"
#include "game/tagteam/roster_sale.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_robot_place.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_progression_controller.h"

using enum eTagLadderType;
using namespace ScreenCalls;

namespace {

const auto s_class = RegisterComponent<TagRosterScreen>()
                         .Operation("HandleBackKey", &TagRosterScreen::HandleBackKey)
                         .Operation("RefreshLists", &TagRosterScreen::RefreshLists);

constexpr const char* kColumn = "menuprefabs/TagTeam/TagLegendContainer";  // two places of the list
constexpr const char* kHand = "menuprefabs/TagTeam/HandTapAnim";
constexpr size_t kLeastPlaces = 8;
constexpr size_t kFullRoster = TagProgressionController::MAX_ROSTER_SIZE;
constexpr size_t kTooFullForBuiltOne = 7;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* layout : {kColumn, kHand}) check.WantsAsset<Template>(layout);
});

TagProgressionController& Teams() { return TagProgressionController::Instance(); }

const char* NameKeyOf(eTagLadderType ladder) {
  switch (ladder) {
    case TAG_LADDER_0:
      return "roster_laddername_pu_text";
    case TAG_LADDER_1:
      return "roster_laddername_npu_text";
    case TAG_LADDER_2:
      return "roster_legend_laddername_text";
    case TAG_LADDER_3:
      return "roster_rps_laddername_text";
  }
  return "";
}

// ---- The hint for the first time, on each ladder ----

enum Hint { kNotShown, kShown, kDismissed };  // as it is saved
std::string HintKey() { return fmt::format("RosterHandAnimState{}", static_cast<int>(Teams().SelectedLadderType())); }

// ---- What analytics hear ----

void Send(const char* event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

void SendAction(const std::string& action) {
  Send("Roster_Explore", fmt::format("{};Fight_{};{}", Globals::ToLower(NameOf(Teams().SelectedLadderType())),
                                     Teams().CurrentFight().m_iFightNo, action));
}

void SendRoster(const std::vector<std::shared_ptr<PlayerRobotInfo>>& roster) {
  std::string places;
  int ranks = 0;
  for (size_t i = 0; i < kFullRoster; ++i) {
    if (i < roster.size()) {
      const int rank = roster[i]->MyAPS().Rank();
      places += fmt::format("{}_{}", FightEventWords::IdOf(*roster[i]), rank);
      ranks += rank;
    }
    places += ";";
  }
  Send("Complete_Roster", fmt::format("{}{};{}", places, ranks, Teams().CurrentFight().m_iRecommendedRating));
}

}  // namespace

// ---- As a screen ----

void TagRosterScreen::Start() {
  BaseScreen::Start();
  m_team = your_team->GetAllBelow<TagRobotPlace>();
  for (size_t i = 0; i < m_team.size(); ++i) {
    m_team[i]->button->clicked.Add([this, i](Control&) {
      if (const auto offer = m_offers.find(i); offer != m_offers.end()) return offer->second();
      CallBackRosterDeleteBtn(i);
    });
  }
  m_clearBtn->clicked.Add([this](Control&) { OnClickClearBtn(); });
  m_autoAssignBtn->clicked.Add([this](Control&) { OnClickAutoAssignBtn(); });
  m_nextBtn->clicked.Add([this](Control&) { OnClickNextBtn(); });
  m_btnInfo->clicked.Add([this](Control&) {
    PlayTap();
    info_section->object->SetActive(true);
    SendAction("Info_Button");
  });
  info_section->clicked.Add([this](Control&) { info_section->object->SetActive(false); });
  HideScreen();
}

void TagRosterScreen::ShowScreen(int, int) {
  object->SetActive(true);
  info_section->object->SetActive(false);
  m_ladderName->SetText(GetValueText(NameKeyOf(Teams().SelectedLadderType())));
  Teams().LoadTagLadder();
  RefreshLists();
}

void TagRosterScreen::HandleBackKey() {
  CloseHandCTA();
  if (info_section->object->IsActive()) return info_section->object->SetActive(false);
  TagUIController& teams = TagUIController::Find();
  // From a replay he may come to a fight for which he hasn't enough robots: there is no way back to it.
  const bool hasEnough = std::ssize(Teams().GetEligibleRobots()) >= std::max(Teams().CurrentFight().m_iReqRobots, 1);
  if (teams.PreviousScreenName() != "TagPrefightScreen" || !hasEnough) {
    return teams.ShowScreen("TagLadderSelectionScreen");
  }
  if (TagCalls::IsRosterReady()) teams.ShowScreen("TagPrefightScreen");
}

// ---- The two lists ----

void TagRosterScreen::RefreshLists() {
  Teams().LoadOwnedRobotData();
  Teams().RefreshRoster();
  m_lstOwnedRobots = Teams().GetEligibleRobots();
  m_lstRosterRobots = Teams().GetRobotListFromRoster();
  std::erase_if(m_lstOwnedRobots, [](const auto& robot) { return Teams().GetRosterRobot(robot->m_strRobotName); });
  Initialise();
}

void TagRosterScreen::Initialise() {
  PopulateTeam();
  CreateOwnedRobotsScrollList();
  m_clearBtn->SetInteractable(!m_lstRosterRobots.empty());
}

void TagRosterScreen::PopulateTeam() {
  for (size_t i = 0; i < m_team.size(); ++i) {
    if (i < m_lstRosterRobots.size()) {
      m_team[i]->ShowRobot(*m_lstRosterRobots[i]);
    } else {
      m_team[i]->ShowNothing();
    }
    m_team[i]->Mark(i == m_lstRosterRobots.size());
  }
  PopulateOffersAndQuests();
}

/// The first free place stays free for the next robot.
void TagRosterScreen::PopulateOffersAndQuests() {
  m_offers.clear();
  size_t next = m_lstRosterRobots.size() + 1;
  const auto open = [this](ePopupType popup, int index, const std::string& action) {
    CloseHandCTA();
    TagUIController::Find().ShowCustomPopUp(popup, index);
    SendAction(action);
  };
  for (const auto kind : {RosterSale::LEGEND, RosterSale::BUILT}) {
    if (next >= m_team.size() || (kind == RosterSale::BUILT && m_lstRosterRobots.size() >= kTooFullForBuiltOne)) break;
    const std::optional<RosterSale> sale = RosterSale::Find(kind);
    if (!sale) continue;
    m_team[next]->ShowSale(*sale);
    m_offers[next++] = [=, action = fmt::format("Offer{}_{}", static_cast<int>(kind), sale->name)] {
      open(ePopupType::TAG_OFFER_POPUP, kind, action);
    };
  }
  const bool isBeginner = Teams().SelectedLadderType() == TAG_LADDER_1 && Teams().m_lstOwnedRobots.size() <= 2;
  if (!isBeginner || !RosterQuest::GetQuestChallenge()) return;
  m_team[next]->ShowQuest();
  m_offers[next] = [=] { open(ePopupType::TAG_QUEST_POPUP, 0, "Quest"); };
}

/// Two places make a column. Behind the robots there is one for a new robot.
void TagRosterScreen::CreateOwnedRobotsScrollList() {
  const float offset = m_scrollList->Offset();
  m_scrollList->Clear();
  const size_t count = std::max(m_lstOwnedRobots.size() + 1, kLeastPlaces);
  for (size_t i = 0; i < count; i += 2) {
    Object* column = CreateFromResource(kColumn, m_scrollList->Holder());
    if (!column) return;
    const auto places = column->GetAllBelow<TagRobotPlace>();
    for (size_t k = 0; k < places.size(); ++k) FillPlace(*places[k], i + k);
  }
  m_scrollList->SetOffset(offset);
  ShowHandCTA();
}

void TagRosterScreen::FillPlace(TagRobotPlace& place, size_t index) {
  if (index < m_lstOwnedRobots.size()) {
    place.ShowRobot(*m_lstOwnedRobots[index]);
    place.button->clicked.Add([this, index](Control&) { CallbackOwnedRobotSelected(index); });
  } else if (index == m_lstOwnedRobots.size()) {
    place.ShowNewRobot();
    place.button->clicked.Add([this](Control&) { OnClickNewRobot(); });
  } else {
    place.ShowNothing();
  }
}

// ---- Changes of the roster ----

void TagRosterScreen::UpdateRosterList(const std::string& action) {
  Initialise();
  Teams().m_lstRosterRobots.clear();
  for (const auto& robot : m_lstRosterRobots) Teams().m_lstRosterRobots.push_back({robot, robot->MyAPS().Armor()});
  Teams().SaveRoster();
  CloseHandCTA();
  SendAction(action);
}

void TagRosterScreen::JoinRoster(size_t index) {
  if (m_lstRosterRobots.size() >= kFullRoster) return;
  const auto robot = m_lstOwnedRobots.begin() + static_cast<std::ptrdiff_t>(index);
  m_lstRosterRobots.push_back(*robot);
  m_lstOwnedRobots.erase(robot);
  UpdateRosterList("Insert_Robot");
}

void TagRosterScreen::CallbackOwnedRobotSelected(size_t index) {
  PlayTap();
  JoinRoster(index);
}

void TagRosterScreen::AddOfferRobotToRosterList(const std::string& robotName) {
  RefreshLists();
  for (size_t i = 0; i < m_lstOwnedRobots.size(); ++i) {
    if (m_lstOwnedRobots[i]->m_strRobotName == robotName) return JoinRoster(i);
  }
}

void TagRosterScreen::CallBackRosterDeleteBtn(size_t index) {
  if (index >= m_lstRosterRobots.size()) return;
  PlayTap();
  const auto robot = m_lstRosterRobots.begin() + static_cast<std::ptrdiff_t>(index);
  m_lstOwnedRobots.push_back(*robot);
  m_lstRosterRobots.erase(robot);
  UpdateRosterList("Remove_Robot");
}

void TagRosterScreen::OnClickClearBtn() {
  Play(SoundEffect::Button_Tap_Negative);
  m_lstOwnedRobots = Teams().GetEligibleRobots();
  m_lstRosterRobots.clear();
  UpdateRosterList("Reset");
}

/// The strongest nine.
void TagRosterScreen::OnClickAutoAssignBtn() {
  PlayTap();
  m_lstRosterRobots = Teams().GetEligibleRobots();
  std::ranges::stable_sort(m_lstRosterRobots, std::greater(), [](const auto& robot) { return robot->MyAPS().Rank(); });
  m_lstOwnedRobots.clear();
  while (m_lstRosterRobots.size() > kFullRoster) {
    m_lstOwnedRobots.push_back(m_lstRosterRobots.back());
    m_lstRosterRobots.pop_back();
  }
  UpdateRosterList("Choose_Best");
}

// ---- On to the map ----

void TagRosterScreen::OnClickNextBtn() {
  CloseHandCTA();
  if (!TagCalls::IsRosterReady()) return;
  PlayTap();
  TagUIController::Find().ShowScreen("TagMapScreen");
  SendRoster(m_lstRosterRobots);
}

// ---- A new robot ----

void TagRosterScreen::OnClickNewRobot() {
  CloseHandCTA();
  SendAction("Add_Robot");
  TagUIController& mode = TagUIController::Find();
  if (Teams().SelectedLadderType() == TAG_LADDER_2) return GarageVisits::Buy(mode);
  if (Teams().SelectedLadderType() == TAG_LADDER_3) return GarageVisits::Build(mode);
  GarageVisits::BuyOrBuild(mode);
}

// ---- The hint ----

void TagRosterScreen::ShowHandCTA() {
  if (CustomPlayerPref::GetInt(HintKey()) != kNotShown || m_lstOwnedRobots.empty()) return;
  CustomPlayerPref::SetInt(HintKey(), kShown, true);
  m_HandAnim = CreateFromResource(kHand, &object->Need("hint"));
  if (m_HandAnim) ChangSpriteTextObject(m_HandAnim);
}

void TagRosterScreen::CloseHandCTA() {
  if (CustomPlayerPref::GetInt(HintKey()) == kShown) CustomPlayerPref::SetInt(HintKey(), kDismissed, true);
  if (m_HandAnim) m_HandAnim->Destroy();
}
