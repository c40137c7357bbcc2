#include "game/store/offers/robot_offers_handler.h"

#include "game/robots/catalogue_records.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/upper_store.h"

namespace {

void ReadOffers(const std::string& name, const std::function<void(const TableLine&)>& read) {
  ReadTable("robot_offers/" + name + ".txt", read);
}

/// The first that the player's strongest robot of this mode reaches.
template <class Offer>
const Offer* Choose(const std::vector<Offer>& offers, eGameModes mode) {
  const auto robots = UpperStore::GetRobots(mode);
  if (robots.empty()) return nullptr;
  int rank = 0;
  for (const auto& robot : robots) rank = std::max(rank, robot->MyAPS().Rank());
  const auto found = std::ranges::find_if(offers, [rank](const Offer& offer) { return offer.m_iRankRange <= rank; });
  return found == offers.end() ? nullptr : &*found;
}

}  // namespace

RobotOffersHandler& RobotOffersHandler::Instance() {
  static RobotOffersHandler instance;
  return instance;
}

RobotOffersHandler::RobotOffersHandler() {
  ReadOffers("robot_offers", [this](const TableLine& line) {
    if (!m_dictOfferRobots.emplace(Globals::ToLower(line.Text(0)), RobotOfferInfo(line, 1)).second) {
      throw std::runtime_error("there is a robot " + line.Text(0) + " already");
    }
  });
  Read(eGameModes::LIVE_EVENTS, "le");
  Read(eGameModes::PVP, "pvp");
}

void RobotOffersHandler::Read(eGameModes mode, const std::string& prefix) {
  auto& [legends, built] = m_offers[mode];
  ReadOffers(prefix + "_legend_offers", [&](const TableLine& line) {
    const CRobot* robot = OfferedGoods::FindRobot(line.Text(1) + "-" + line.Text(2));
    if (!robot) throw std::runtime_error("there is no robot " + line.Text(1));
    legends.push_back({line.IntOrZero(0), robot->m_sRobotName, robot->m_eLeague, Discounts(line, 3),
                       robot->m_objCost.Cash(), robot->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Rank()});
  });
  ReadOffers(prefix + "_byor_offers", [&](const TableLine& line) {
    const auto robot = m_dictOfferRobots.find(Globals::ToLower(line.Text(1)));
    if (robot == m_dictOfferRobots.end()) throw std::runtime_error("robot_offers.txt has no " + line.Text(1));
    built.push_back({line.IntOrZero(0), robot->first, Discounts(line, 2), robot->second, robot->second.m_iCost,
                     robot->second.m_iRankOfEach});
  });
  std::ranges::stable_sort(legends, std::greater(), &LegendOfferInfo::m_iRankRange);
  std::ranges::stable_sort(built, std::greater(), &BYOROfferInfo::m_iRankRange);
}

const LegendOfferInfo* RobotOffersHandler::GetLegendOffer(eGameModes mode) const {
  const auto offers = m_offers.find(mode);
  return offers == m_offers.end() ? nullptr : Choose(offers->second.legends, mode);
}

const BYOROfferInfo* RobotOffersHandler::GetBYOROffer(eGameModes mode) const {
  const auto offers = m_offers.find(mode);
  return offers == m_offers.end() ? nullptr : Choose(offers->second.built, mode);
}

const BYOROfferInfo* RobotOffersHandler::GetRobotOfferInfo(std::string_view robotName) const {
  for (const eGameModes mode : {eGameModes::LIVE_EVENTS, eGameModes::PVP}) {
    for (const BYOROfferInfo& offer : m_offers.at(mode).built) {
      if (Globals::Equals(offer.m_sRobotName, robotName)) return &offer;
    }
  }
  return nullptr;
}
