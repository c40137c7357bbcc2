#include "game/store/offers/roster_offers.h"

#include "engine/storage/preferences.h"
#include "game/menu/base_screen.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/upper_store.h"

namespace {

using namespace PlayerPrefData;

std::string TableName(int ladder, int offer) { return fmt::format("roster_ladder{}_offer{}.txt", ladder, offer); }

int CurrentFight() {
  const auto position = UpperStore::GetLadderPosition();
  return position ? position->fightNo : 0;
}

std::string TurnKey(int ladder) { return key_PointerOffer1Index + std::to_string(ladder); }
std::string BoughtKey(int ladder) { return key_RosterOffer2Bought + std::to_string(ladder); }

}  // namespace

void RosterOfferPrice::SetDiscount() {
  ContextualOffersHandler::Instance().UpdateUserTypeAndMarketTier();
  m_Discount = m_DiscountArr.ForPlayer();
  m_DiscountedCost = static_cast<int>(static_cast<float>(100 - m_Discount) / 100 * static_cast<float>(m_Cost));
}

RosterOffer2Data::RosterOffer2Data(const TableLine& line) : m_FightID(line.IntOrZero(1)), m_objRobotInfo(line, 2) {
  m_OfferID = line.IntOrZero(0);
  m_DiscountArr = Discounts(line, 14);
  m_Cost = m_objRobotInfo.m_iCost;
  m_Rank = m_objRobotInfo.m_objAPS.Rank();
}

RosterOffers& RosterOffers::Instance() {
  static RosterOffers instance;
  return instance;
}

// ---- The tables ----

void RosterOffers::ReadRosterOffersData(int ladderType) {
  m_ladder = ladderType;
  m_Offer_1.clear();
  m_Offer_2.clear();
  m_LeagueOffer_1.clear();

  const std::string table1 = TableName(ladderType, 1), text1 = Utility::GetFileData(table1).value_or("");
  const std::vector<std::string> lines = Globals::Split(text1, '\n');
  const auto ranges = std::ranges::find_if(lines, [](const std::string& line) { return line.starts_with("#Range"); });
  ReadTable(table1, text1, [&](const TableLine& line) {
    if (line.Number() > ranges - lines.begin()) {
      m_LeagueOffer_1.push_back({line.IntOrZero(0), line.EnumInAnyCase<eLeague>(1)});
      return;
    }
    RosterOffer1Data offer;
    offer.m_OfferID = line.IntOrZero(0);
    offer.m_LegendRobotName = Globals::ToLower(line.Text(1));
    offer.m_DiscountArr = Discounts(line, 2);
    if (!OfferedGoods::FindRobot(offer.m_LegendRobotName + "-BRONZE")) {
      throw std::runtime_error("there is no robot " + offer.m_LegendRobotName);
    }
    m_Offer_1.push_back(offer);
  });

  const std::string table2 = TableName(ladderType, 2);
  ReadTable(table2, [this](const TableLine& line) { m_Offer_2.emplace_back(line); });
}

// ---- A robot of the catalogue ----

int RosterOffers::IsOffer1Available() const {
  if (!UpperStore::GetLadderPosition()) return -1;
  const int count = static_cast<int>(m_Offer_1.size());
  const int turn = std::max(0, CustomPlayerPref::GetInt(TurnKey(m_ladder)));
  for (int i = 0; i < count; ++i) {
    const int index = (turn + i) % count;
    const std::string& robot = m_Offer_1[static_cast<size_t>(index)].m_LegendRobotName;
    if (!COwnedRobotsInfo::Instance().IsRobotOwned(robot) &&
        !ContextualOffersHandler::Instance().IsAnyLegendOfferRunning(robot)) {
      return index;
    }
  }
  return -1;
}

void RosterOffers::UpdatePointerOffer1() {
  const int next = CustomPlayerPref::GetInt(TurnKey(m_ladder)) + 1;
  CustomPlayerPref::SetInt(TurnKey(m_ladder), next < std::ssize(m_Offer_1) ? next : 0, true);
}

eLeague RosterOffers::GetLeagueForOffer1() const {
  const auto passed = std::find_if(m_LeagueOffer_1.rbegin(), m_LeagueOffer_1.rend(),
                                   [fight = CurrentFight()](const auto& range) { return range.m_Range < fight; });
  return passed == m_LeagueOffer_1.rend() ? eLeague::BRONZE : passed->m_eLeague;
}

const RosterOffer1Data& RosterOffers::GetOffer1Item(int index) {
  RosterOffer1Data& offer = m_Offer_1.at(static_cast<size_t>(index));
  offer.m_RobotLeague = GetLeagueForOffer1();
  const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(offer.m_LegendRobotName, offer.m_RobotLeague);
  offer.m_Cost = robot->m_objCost.Cash();
  offer.m_Rank = robot->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Rank();
  offer.SetDiscount();
  return offer;
}

void RosterOffers::ClaimOffer1(int index) {
  if (index < 0 || index >= std::ssize(m_Offer_1)) return;
  const std::string& robot = m_Offer_1[static_cast<size_t>(index)].m_LegendRobotName;
  COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, GetLeagueForOffer1());  // the tables may have been read anew
}

// ---- A built robot ----

std::vector<int> RosterOffers::LoadBoughtOffer2List() const {
  std::vector<int> bought;
  const std::string ids = CustomPlayerPref::GetString(BoughtKey(m_ladder));
  if (ids.empty()) return bought;
  for (const std::string& id : Globals::Split(ids, ',')) bought.push_back(Globals::ConvertToInt(id));
  return bought;
}

int RosterOffers::IsOffer2Available() const {
  if (!UpperStore::GetLadderPosition() || CustomRobotHandler::Instance().GiveBYOREmptySlot() < 0) return -1;
  const std::vector<int> bought = LoadBoughtOffer2List();
  const auto isBought = [&](const RosterOffer2Data& offer) { return std::ranges::count(bought, offer.m_OfferID) > 0; };
  const auto next = std::ranges::find_if(
      m_Offer_2, [fight = CurrentFight()](const RosterOffer2Data& offer) { return offer.m_FightID >= fight; });
  if (next != m_Offer_2.end()) return isBought(*next) ? -1 : static_cast<int>(next - m_Offer_2.begin());
  const auto last = std::find_if_not(m_Offer_2.rbegin(), m_Offer_2.rend(), isBought);
  return static_cast<int>(m_Offer_2.rend() - last) - 1;
}

const RosterOffer2Data& RosterOffers::GetOffer2Item(int index) {
  RosterOffer2Data& offer = m_Offer_2.at(static_cast<size_t>(index));
  offer.SetDiscount();
  return offer;
}

int RosterOffers::ClaimOffer2(int index) {
  const RosterOffer2Data& offer = m_Offer_2.at(static_cast<size_t>(index));
  const Preferences::Hold together(Preferences::Shared());
  const int slot =
      offer.m_objRobotInfo.Give(BaseScreen::GetValueText("roster_offer_robot_" + std::to_string(offer.m_OfferID)));
  if (slot < 0) return -1;
  const std::string bought = CustomPlayerPref::GetString(BoughtKey(m_ladder));
  CustomPlayerPref::SetString(BoughtKey(m_ladder),
                              (bought.empty() ? "" : bought + ",") + std::to_string(offer.m_OfferID), true);
  return slot;
}
