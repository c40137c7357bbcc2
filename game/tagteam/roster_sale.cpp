#include "game/tagteam/roster_sale.h"

#include <set>

#include "engine/storage/preferences.h"
#include "game/menu/base_screen.h"
#include "game/robots/custom_robot_handler.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

eTagLadderType Ladder() { return TagProgressionController::Instance().SelectedLadderType(); }

/// Where the player has bought one since his last fight.
std::set<std::pair<eTagLadderType, RosterSale::Kind>> s_sold;

int AvailableIndex(RosterSale::Kind kind) {
  RosterOffers& offers = RosterOffers::Instance();
  offers.ReadRosterOffersData(static_cast<int>(Ladder()));
  return kind == RosterSale::LEGEND ? offers.IsOffer1Available() : offers.IsOffer2Available();
}

}  // namespace

std::optional<RosterSale> RosterSale::Find(Kind kind) {
  const int index = s_sold.contains({Ladder(), kind}) ? -1 : AvailableIndex(kind);
  if (index < 0) return {};
  RosterSale sale;
  sale.kind = kind;
  sale.m_index = index;
  if (kind == LEGEND) {
    const RosterOffer1Data& offer = RosterOffers::Instance().GetOffer1Item(index);
    sale.price = offer;
    sale.name = offer.m_LegendRobotName;
    sale.league = offer.m_RobotLeague;
    sale.tilePicture = "byor/legend_thumbnails/" + sale.name;
    sale.popupPicture = "robotscards_ab/robot_bios_cards_medium/" + sale.name + "_card_0";
  } else {
    const RosterOffer2Data& offer = RosterOffers::Instance().GetOffer2Item(index);
    const std::string id = fmt::format("roster_offer_robot_{}", offer.m_OfferID);
    sale.price = offer;
    sale.name = BaseScreen::GetValueText(id);
    sale.element = offer.m_objRobotInfo.GetElement();
    sale.tilePicture = "byor/custom_thumbnails/" + id;
    sale.popupPicture = "robotscards_ab/custom/" + id;
  }
  return sale.price.m_DiscountedCost > 0 ? std::optional(sale) : std::nullopt;
}

void RosterSale::OfferAgain() {
  for (const Kind kind : {LEGEND, BUILT}) s_sold.erase({Ladder(), kind});
}

int RosterSale::Missing() const {
  return std::max(price.m_DiscountedCost - UserData::Instance().m_objBalance.Cash(), 0);
}

std::optional<RosterSale::Bought> RosterSale::Buy() const {
  if (Missing() > 0 || AvailableIndex(kind) != m_index) return {};
  const Preferences::Hold together(Preferences::Shared());
  const Bought bought = Give();
  UserData::Instance().m_objBalance.SubtractCash(price.m_DiscountedCost);
  s_sold.insert({Ladder(), kind});
  return bought;
}

RosterSale::Bought RosterSale::Give() const {
  if (kind == LEGEND) {
    RosterOffers::Instance().ClaimOffer1(m_index);
    return {name, {eRewardType::Legend, fmt::format("{}-{}", name, NameOf(league)), 1}};
  }
  const int slot = RosterOffers::Instance().ClaimOffer2(m_index);
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  return {robot ? robot->CustomRobotName() : "",
          {eRewardType::Byor, fmt::format("{}-{}-{}", Globals::ToUpper(name), slot, price.m_Rank), 1}};
}
