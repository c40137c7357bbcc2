#include "game/pvp/screens/pvp_robot_selection_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/toggle.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/arena/hud/hud_screen.h"
#include "game/fight/perks/mod_system.h"
#include "game/garage/garage_visits.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_events.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/pvp/screens/series_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"
#include "game/store/popups/robot_offer_tiles.h"
#include "game/store/upper_store.h"

using namespace ScreenCalls;

namespace {

using Screen = PVPRobotSelectionScreen;
const auto s_class = RegisterComponent<Screen>().Operation("PopUpClosed", &Screen::PopUpClosed);

constexpr const char* kBenchTile = "menuprefabs/LiveEvents/pvp_robot_container";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kBenchTile);
  for (const char* text : {"total_rating_text", "equip_mod_text"}) check.Wants("text", text);
});

PvPController& Rules() { return PvPController::Instance(); }
PVPUIController& Mode() { return *PVPUIController::Find(); }

void Report(const char* action) {
  if (Globals::gQVAEnable) Globals::SendQVA("PVP_Robot_Select", action);
}

void ReportNewRobot(GarageVisits::NewRobot kind) {
  using enum GarageVisits::NewRobot;
  if (Globals::gQVAEnable && kind != None) {
    Globals::SendQVA("PVP_Build", PvPData::Instance().CurrentLeagueId(), {kind == Stock ? "Legend" : "Custom_Build"});
  }
  Report("Build");
}

}  // namespace

std::vector<PVPRobotSelectionScreen::Robot>& PVPRobotSelectionScreen::LineUp() {
  return Rules().currentFightData.selectedRobots;
}

void PVPRobotSelectionScreen::Start() {
  PopupMessageScreen::Start();
  const auto on = [this](const char* button, std::function<void()> call) {
    object->Need<Button>(button).clicked.Add([call = std::move(call)](Control&) {
      PlayTap();
      call();
    });
  };
  for (size_t slot = 0; slot < kMostFights; ++slot) {
    m_cards[slot] = &object->Need<SeriesRobotCard>(fmt::format("robotcard_{}", slot));
    m_cards[slot]->object->Need<RadioButton>("selection").changed.Add([this, slot](Control& choice) {
      if (!choice.IsOn()) return;
      PlayTap();
      m_selectedSlot = slot;
    });
    on(fmt::format("mod_{}", slot).c_str(),
       [slot] { Mode().ShowCustomPopUp(ePopupType::MOD_STORE_POPUP, static_cast<int>(slot)); });
  }
  on("upgrade_btn", [this] {
    Report("PvP_Upgrade");
    GarageVisits::Upgrade(Mode(), LineUp().at(m_selectedSlot)->m_strRobotName);
  });
  on("edit_btn", [this] {
    Report("Edit");
    GarageVisits::Edit(Mode(), LineUp().at(m_selectedSlot)->m_strRobotName);
  });
  on("add_btn", [] { GarageVisits::BuyOrBuild(Mode(), ReportNewRobot); });
  on("potion_bg", [] {
    Mode().ShowCustomPopUp(ePopupType::POTIONS_STORE_POPUP);
    Report("Potion");
  });
  on("view_reward_btn", [] {
    if (AsyncController::Instance()) AsyncController::Instance()->ViewRewards(PvPData::Instance().CurrentLeague());
    Report("View_Rewards");
  });
  on("find_opp_btn", [] { SeriesCalls::FindOpponents(OpponentSearch::Kind::First); });
  HideScreen();
}

void PVPRobotSelectionScreen::Enabled() {
  OpponentSearch::Instance().OnEnded.Add(this, &PVPRobotSelectionScreen::ReportSearch);
  UpperStore::OnRobotOfferBought.Add(this, &PVPRobotSelectionScreen::UpdateScreen);
}
void PVPRobotSelectionScreen::Disabled() {
  OpponentSearch::Instance().OnEnded.Remove(this, &PVPRobotSelectionScreen::ReportSearch);
  UpperStore::OnRobotOfferBought.Remove(this, &PVPRobotSelectionScreen::UpdateScreen);
}

// ---- As a screen ----

void PVPRobotSelectionScreen::ShowScreen(int, int) {
  const PvPData::League league = PvPData::Instance().CurrentLeague();
  if (!league || !Rules().LoadLeaguePrams(*league)) return Mode().ShowScreen(GetBackScreenName());
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

std::string PVPRobotSelectionScreen::GetBackScreenName() { return PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN; }

void PVPRobotSelectionScreen::UpdateScreen() {
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("PreFight_Screen");
  Rules().sortedUser = {};
  Rules().oppSlots = {};
  KeepFightEnergy();  // of opponents whom the player has turned down
  ChooseStrongest();
  ShowLineUp();
  ShowBench();
  m_selectedSlot = 0;
  m_cards[0]->object->Need<RadioButton>("selection").SetOnSilently(true);
  league_standing->Show();
  find_cost->SetText(Rules().findOppCost.ToString());
  find_energy->SetText(std::to_string(Rules().energyConsumption));
  object->Need<RobotOfferTiles>("robot_offers").Show(eGameModes::PVP, m_benchRobots.size());
}

void PVPRobotSelectionScreen::PopUpClosed(int popup) {
  if (popup != static_cast<int>(ePopupType::MOD_STORE_POPUP)) return;
  UpdateModsSection();
  m_untouchable = TapBlock(this);  // a second tap on what was bought would open the store again
  In(0.3, "untouchable", [this] { m_untouchable = {}; });
}

// ---- Who fights ----

void PVPRobotSelectionScreen::ChooseStrongest() {
  Rules().LoadOwnedRobotData();
  LineUp() = Rules().m_lstOwnedRobots;
  const auto last = LineUp().begin() + std::min(std::ssize(LineUp()), std::ptrdiff_t(Rules().mode));
  m_benchRobots.assign(last, LineUp().end());
  LineUp().erase(last, LineUp().end());
}

void PVPRobotSelectionScreen::ShowLineUp() {
  for (size_t slot = 0; slot < kMostFights; ++slot) {
    const bool isUsed = slot < LineUp().size();
    m_cards[slot]->object->SetActive(isUsed);
    if (isUsed) m_cards[slot]->Show(LineUp()[slot], ePlayerType::USER_ROBOT, Globals::GivenNameOf(*LineUp()[slot]));
  }
  total_rating_text->object->SetActive(Rules().mode != ePVPMode::ONE_VS_ONE);
  total_rating_text->SetText(
      fmt::format("{} {}{}", GetValueText("total_rating_text"), Globals::RANK_SYMBOL, Rules().UpdatePlayerTotalRank()));
  UpdateModsSection();
}

void PVPRobotSelectionScreen::ShowBench() {
  m_scrollRobots->Clear();
  for (const Robot& robot : m_benchRobots) {
    Object* tile = CreateFromResource(kBenchTile);
    if (!tile) return;
    m_scrollRobots->Add(tile);
    ChangSpriteTextObject(tile);
    ShowBenchRobot(*tile, robot);
    tile->Need<Button>("robot_bg").clicked.Add([this, tile = Ref(tile)](Control&) { CallbackRobotSelected(*tile); });
  }
  m_scrollRobots->ScrollToItem(0);
}

void PVPRobotSelectionScreen::ShowBenchRobot(Object& tile, const Robot& robot) {
  tile.Need<Image>("robot_icon").SetPicture(HUDScreen::PortraitOf(*robot, ePlayerType::USER_ROBOT));
  tile.Need<Label>("robot_rank").SetText(fmt::format("{} {}", Globals::RANK_SYMBOL, robot->MyAPS().Rank()));
}

/// It changes places with the one that is selected in the line-up.
void PVPRobotSelectionScreen::CallbackRobotSelected(Object& tile) {
  PlayTap();
  if (m_selectedSlot >= LineUp().size()) return;
  Robot& own = m_benchRobots.at(static_cast<size_t>(m_scrollRobots->IndexOf(&tile)));
  std::swap(own, LineUp()[m_selectedSlot]);
  ShowBenchRobot(tile, own);
  ShowLineUp();
}

void PVPRobotSelectionScreen::UpdateModsSection() {
  for (size_t slot = 0; slot < kMostFights; ++slot) {
    const PlayerModInfo& fitted = ModSystem::Instance().m_arrPlayerSelMods[slot];
    const bool isFree = fitted.m_eMod == eMods::NONE;
    Object& button = object->Need(fmt::format("mod_{}", slot));
    button.SetActive(slot < LineUp().size());
    button.Need<Image>("mod_picture").SetPicture(Utility::GetModIcon(fitted.m_eMod, fitted.m_ePotency));
    button.Need<Label>("mod_title")
        .SetText(GetValueText(isFree ? "equip_mod_text" : Globals::ToLower(NameOf(fitted.m_eMod)) + "_header"));
  }
}

void PVPRobotSelectionScreen::ReportSearch(const OpponentSearch::Bill* bill) {
  if (bill && bill->kind == OpponentSearch::Kind::First) PvPEvents::SendSearch(*bill);
}
