/*
 * Prepares the game's state at start-up: it copies named variables into global settings, updates
 * the save, creates the offer handlers, reports the robots and moves a finished career on. Tables
 * pair each variable with the address of its setting, and one template reads them all. The order
 * matters: settings come first, and the save is updated before robots are counted and the career
 * is checked. Globals::gDisableEvents must be decided beforehand, as it selects which festival
 * variables are read.
 */
#include "game/loading/game_settings.h"

#include "game/career/tournament.h"
#include "game/loading/reminders.h"
#include "game/rewards/videos/ad_monetization_handler.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/save_conversion.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_level.h"
#include "game/state/utility_tables.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/promotion_event_manager.h"

namespace {

// A variable that is missing or empty leaves the setting as it is.

template <class T>
struct Setting {
  // The name to look up and the global it fills. The two names may differ: LAUNCH_TIME_INTERVAL
  // goes to TimeinMinutes. A new setting of the same type needs only another row.
  const char* variable;
  T* value;
};

constexpr Setting<int> kWholeNumbers[] = {
    {"UNLOCK_ELEMENTAL_PART_TIER", &Globals::UNLOCK_ELEMENTAL_PART_TIER},
    {"UNLOCK_ELEMENTAL_PART_FIGHT", &Globals::UNLOCK_ELEMENTAL_PART_FIGHT},
    {"SP2_UNLOCK_VALUE", &Globals::SP_2_UPGRADE_COUNT},
    {"SP3_UNLOCK_VALUE", &Globals::SP_3_UPGRADE_COUNT},
    {"LAUNCH_TIME_INTERVAL", &Globals::TimeinMinutes},
    {"FULL_UPGRADE_BRONZE_DISCOUNT", &Globals::FULL_UPGRADE_BRONZE_DISCOUNT},
    {"FULL_UPGRADE_SILVER_DISCOUNT", &Globals::FULL_UPGRADE_SILVER_DISCOUNT},
    {"FULL_UPGRADE_GOLD_DISCOUNT", &Globals::FULL_UPGRADE_GOLD_DISCOUNT},
    {"FULL_UPGRADE_PLATINUM_DISCOUNT", &Globals::FULL_UPGRADE_PLATINUM_DISCOUNT},
    {"BUFF_POPUP_MIN_RANK", &Globals::BUFF_POPUP_MIN_RANK},
    {"BUFF_POPUP_MAX_RANK", &Globals::BUFF_POPUP_MAX_RANK},
    {"UPGRADE_POPUP_MIN_RANK", &Globals::UPGRADE_POPUP_MIN_RANK},
    {"UPGRADE_POPUP_MAX_RANK", &Globals::UPGRADE_POPUP_MAX_RANK},
    {"EQUALIZE_POPUP_MIN_RANK", &Globals::EQUALIZE_POPUP_MIN_RANK},
    {"FULL_PARTS_PURCHASE_COIN_COST", &Globals::FULL_PARTS_PURCHASE_COIN_COST},
    {"TAG_UNLOCK_TIER", &Globals::TAG_UNLOCK_TIER},
    {"TAG_UNLOCK_FIGHT", &Globals::TAG_UNLOCK_FIGHT},
    {"TIME_ZONE_END_TIME_IN_HOURS_PN", &Globals::TIME_ZONE_CAT_END_TIME_IN_HOURS},
    {"LE_UNLOCK_TIER", &Globals::LE_UNLOCK_TIER},
    {"LE_UNLOCK_FIGHT_NO", &Globals::LE_UNLOCK_FIGHT_NO},
    {"FEATURED_OFFER_POPUP_UNLOCK_LEVEL", &Globals::FEATURED_OFFER_POPUP_UNLOCK_LEVEL},
    {"STARTER_PACK_PROBABILITY", &Globals::STARTER_PACK_PROBABILITY},
    {"DEFAULT_TAB_SHOWN_ON_STORE_CLICK", &Globals::DEFAULT_TAB_SHOWN_ON_STORE_CLICK},
};
constexpr Setting<float> kNumbers[] = {
    {"TITLE_OFFER_COOLING_TIME_HR", &Globals::TITLEOFFER_COOLING_TIME_IN_HOURS},
    {"STARTER_PACK_COOLING_TIME_HR", &Globals::STARTER_PACK_COOLING_TIME_IN_HOURS},
};
/// "y" or "n".
constexpr Setting<bool> kAnswers[] = {
    {"ENABLE_LEGAL_INFO", &Globals::ENABLE_LEGAL_INFO},
    {"SHOW_CAREER_REWARDS", &Globals::SHOW_CAREER_REWARDS},
};

// The array is taken by reference so that its length is deduced, and a table can grow without a
// count to keep in step. The type of the settings also fixes what the converter must return.
template <class T, size_t Count>
void Read(const Setting<T> (&settings)[Count], T (*convert)(const std::string&)) {
  for (const auto& [variable, value] : settings) {
    const std::string text = Utility::GetVariableValue(variable);
    if (!text.empty()) *value = convert(text);
  }
}

/// "1" turns it on; nothing turns it off before the game ends.
void ReadSwitch(const std::string& variable, bool& isOn) {
  if (Utility::GetVariableValue(variable) == "1") isOn = true;
}

void ReadVariables() {
  // The plus turns the lambda into a plain function pointer. Without it the template couldn't
  // deduce its type from this argument, since deduction doesn't convert lambdas.
  Read(
      kWholeNumbers, +[](const std::string& text) { return Globals::ConvertToInt(text); });
  Read(
      kNumbers, +[](const std::string& text) { return Globals::ConvertToFloat(text); });
  // Case doesn't matter, so "Y" is a yes too. Other text that isn't empty, "yes" included, sets
  // false.
  Read(
      kAnswers, +[](const std::string& text) { return Globals::ToLower(text) == "y"; });
  // A probability of 150 becomes 100; a lower one stays. It runs after the tables are read, so it
  // also holds for a value that has just come in.
  Globals::STARTER_PACK_PROBABILITY = std::min(Globals::STARTER_PACK_PROBABILITY, 100);

  // Devices with events disabled look under names of their own, such as
  // KDM_HALLOWEEN_FESTIVAL_2017_LD, so a festival can be on for the others and off for them. The
  // switch for reminders has one name for both.
  const std::string ofWeakDevices = Globals::gDisableEvents ? "_LD" : "";
  ReadSwitch("KDM_HALLOWEEN_FESTIVAL_2017" + ofWeakDevices, Globals::bHalloweenFestivalFlag);
  ReadSwitch("KDM_CHRISTMAS_FESTIVAL_2017" + ofWeakDevices, Globals::bIsChristmaxFestivalFlag);
  ReadSwitch("LOCAL_PUSH_NOTI_REWARD_ENABLE", Reminders::bIsLocalPushNotifiRewardActive);
}

void ReportOwnedRobots() {
  if (!Globals::gQVAEnable) return;
  int built = 0;
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    // Adds 1 for a finished robot and 0 for an empty slot or one still being built; the test of
    // the pointer has to come first.
    built += robot && robot->IsRobotCreationComplete();
  }
  // The built robots are the event's main value. The owned ones go in the first parameter and the
  // player's level in the sixth, so the four empty texts between them must stay to keep the level
  // in its place.
  Globals::SendQVA("Robots_Owned", std::to_string(built),
                   {std::to_string(COwnedRobotsInfo::Instance().m_dictOwnedRobots.Size()), "", "", "", "",
                    std::to_string(UserLevel::Instance().CurrentLevel())});
}

/// The career has become longer since the player won its last fight: he goes on in the new tier.
void OpenNewTier() {
  Tournament& career = Tournament::Instance();
  // Tiers count from 0 here. With five tiers and the player in tier 4, next is 5 and nothing
  // happens; once there are six, 5 is below the count and he enters it, provided all fights are
  // complete.
  const int next = career.CurrentProgressedTier() + 1;
  if (!career.IsAllTournamentFightComplete() || next >= Tournament::GetTierCount()) return;
  career.EnterTier(next);
  // Only a player who has just been moved to a new tier gets this flag here.
  Globals::bShowStarterPackPopUp = true;
}

}  // namespace

void UpdateGameVariableValues() {
  ReadVariables();
  // Has to precede the count of robots and the look at the career below, so that both work on what
  // it leaves behind.
  UpdateSaveToThisVersion();
  // They read their tables now, behind the picture, and not when the menu asks for the first offer.
  AdMonetizationHandler::Instance();
  ContextualOffersHandler::Instance();
  CohortedInfoHandler::Instance();
  ReportOwnedRobots();
  OpenNewTier();
  PromotionEventManager::Instance().LoadAndInit();
}
