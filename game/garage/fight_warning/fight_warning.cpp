#include "game/garage/fight_warning/fight_warning.h"

#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/fight/rps_system.h"
#include "game/plugins/pricing/pricing_item.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

using enum eFightWarningPopUpType;

namespace {

const bool s_answers = (
    UpperOffers::IsFightWarningDue =
        [](eGameModes mode, int tier) { return FightWarning::CheckForFightWarningPopup(mode, tier) != INVALID; },
    true);

eTappableBuff BoostOfOpponent(eGameModes mode, int tier) {
  if (mode == eGameModes::LADDER) return Ladder(tier).GetAITappableBuff();
  if (mode == eGameModes::TOURNAMENT) return Tournament::Instance().GetCurrentFightAITappableBuff();
  return eTappableBuff::INVALID;
}

/// An infinite price is the smallest int, and nobody gets money for a fight.
int CashFor(const char* itemName, int otherwise) {
  const auto item = PricingPlugin::Instance()->GetItem(itemName);
  const int price = item ? item->GetPrice_Int(CurrencyPricingTool::Cash) : -1;
  return price < 0 ? otherwise : price;
}

}  // namespace

eFightWarningPopUpType FightWarning::Find(const Balance& balance) {
  using namespace Globals;
  const auto isWithin = [&](int above, int upTo) { return balance.gap > above && balance.gap <= upTo; };
  if (isWithin(BUFF_POPUP_MIN_RANK, BUFF_POPUP_MAX_RANK) && balance.hasOpponentBoost && !balance.hasPlayerBoost) {
    return BUFF_BTN_POPUP;
  }
  if (isWithin(UPGRADE_POPUP_MIN_RANK, UPGRADE_POPUP_MAX_RANK) && !balance.isFullyUpgraded) return UPGRADE_BTN_POPUP;
  return balance.gap > EQUALIZE_POPUP_MIN_RANK ? EQUALIZE_BTN_POPUP : INVALID;
}

eFightWarningPopUpType FightWarning::CheckForFightWarningPopup(eGameModes mode, int tier) {
  m_eSelectedMode = mode;
  m_eCurrentlySelectedTier = tier;
  m_objeFightWarningPopup = INVALID;
  const auto &player = Globals::playerRobot, &opponent = Globals::opponentRobot;
  if (Globals::TutorialScreenInfo::TutorialModeActive || !player || !opponent) return INVALID;
  m_objeFightWarningPopup =
      Find({.gap = opponent->MyAPS().Rank() - player->MyAPS().Rank(),
            .hasOpponentBoost = BoostOfOpponent(mode, tier) != eTappableBuff::INVALID,
            .hasPlayerBoost = UserData::Instance().CurrentTappableBuff() != eTappableBuff::INVALID,
            .isFullyUpgraded = player->CheckIfRobotFullyUpgraded()});
  return m_objeFightWarningPopup;
}

eElement FightWarning::BetterElement() {
  const auto elementOf = [](const std::shared_ptr<RobotInfo>& robot) {
    return robot ? Globals::ElementOf(*robot) : eElement::NONE;
  };
  const eElement opponents = elementOf(Globals::opponentRobot);
  if (opponents == eElement::NONE || elementOf(Globals::playerRobot) == eElement::NONE) return eElement::NONE;
  const auto help = RPSsystem::Instance().GetRPSDamagePercent(*Globals::playerRobot, *Globals::opponentRobot);
  return help[0] < 0 ? RPSsystem::GetPrevElement(opponents) : eElement::NONE;
}

int FightWarning::PriceOfEqualTerms() {
  return BetterElement() != eElement::NONE ? CashFor("GET_ADVANTAGE_PRICE", 30) : CashFor("EQUALIZE", 20);
}
