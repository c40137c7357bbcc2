#include "game/home/top_bar.h"

#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/effects/display/number_counting.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/screen_names.h"
#include "game/plugins/inbox/inbox.h"
#include "game/robots/player_robot_info.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

using namespace Globals;
using namespace QVPlugins::InboxSystem;

constexpr int kUpgradesOfFullRobot = 210;

int s_inboxChanges = 1;  // what waits since the last time is counted at the start

int64_t s_firstEnd = std::numeric_limits<int64_t>::max();  // of the counted gifts, by the clock of the inbox

int CountNewRewards() {
  int count = 0;
  s_firstEnd = std::numeric_limits<int64_t>::max();
  for (const auto& reward : Inbox::RefreshLocalInboxData(TimeInMilliSeconds()).value_or(RewardList())) {
    if (reward->IsRewardVisited()) continue;
    ++count;
    if (reward->expiredTimeStamp >= 0) s_firstEnd = std::min(s_firstEnd, reward->expiredTimeStamp);
  }
  return count;
}

}  // namespace

// ---- The player ----

int TopBar::RobotRank() {
  const std::shared_ptr<PlayerRobotInfo>& robot = UserData::Instance().m_objSelectedRobot;
  return robot ? robot->MyAPS().Rank() : 0;
}

void TopBar::ShowRobot(Label& name, NumberCounting& rank) {
  const UserData& player = UserData::Instance();
  const std::shared_ptr<PlayerRobotInfo>& robot = player.m_objSelectedRobot;
  name.SetText(PlayerText::InCapitals(robot ? robot->m_strRobotDisplayName : player.PlayerRobotName()));
  if (!robot) return;
  rank.SetMaxNumber(RobotRank());
  if (robot->GetUpgradeCount() >= kUpgradesOfFullRobot) ShowNewAchievements(eAchievementCause::FULLY_UPGRADED_ROBOT);
}

void TopBar::ShowLevel(Label& number, ProgressBar& experience) {
  const UserLevel& level = UserLevel::Instance();
  number.SetText(std::to_string(level.CurrentLevel()));
  const int target = level.NextTargetedXP();
  experience.SetValue(target > 0 ? static_cast<float>(level.CurrentXp()) / static_cast<float>(target) : 0);
}

std::string TopBar::Experience() {
  const UserLevel& level = UserLevel::Instance();
  return fmt::format("{} / {}", level.CurrentXp(), level.NextTargetedXP());
}

void TopBar::ShowAchievementsOfPurse() {
  ShowNewAchievements(eAchievementCause::COINS);
  ShowNewAchievements(eAchievementCause::CASH);
}

// ---- The money ----

std::array<int, TopBar::kCurrencies> TopBar::Amounts() {
  const PlayerGameCurrency& wallet = UserData::Instance().m_objBalance;
  const auto shards = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards);
  return {wallet.Coins(), wallet.Cash(), shards ? shards->qty : 0};
}

std::optional<TopBar::Currency> TopBar::FindChange(const std::array<NumberCounting*, kCurrencies>& shown) {
  const auto amounts = Amounts();
  for (const Currency currency : {Cash, Coins, Shards}) {
    if (shown[currency]->CurrentNumber() != amounts[currency]) return currency;
  }
  return {};
}

// ---- Badges ----

bool TopBar::HasInventoryBadge() {
  const auto& cards = GachaInventoryData::Instance().GetGachaInventoryDataList();
  const bool hasCards = std::ranges::any_of(cards, [](const auto& card) { return card->qty > 0; });
  return hasCards && bIsInventoryButtonBadgeShow && !TutorialScreenInfo::TutorialModeActive;
}

void TopBar::SetInboxDirty() { ++s_inboxChanges; }
bool TopBar::IsInboxDirty() { return s_inboxChanges > 0; }

bool TopBar::CountInbox() {
  // Without the time nobody can tell which gifts are over.
  const bool hasChanged = IsInboxDirty() || Inbox::GetCurrentTimeMills() > s_firstEnd;
  if (!hasChanged || !ServerTimer::Instance()->IsInitialized()) return false;
  s_inboxChanges = 0;
  UpperMenu::inboxCount = CountNewRewards();
  return true;
}

// ---- The offer that ends soon ----

bool TopBar::HasOffer(const IGameController* owner) {
  const bool isPlace =
      owner && (owner->Name() == eGameControllers::MainController || owner->Name() == eGameControllers::TagController);
  return isPlace && UpperMenu::GetEndOfOffer();
}

std::string TopBar::CountDownOffer() {
  const std::optional<DateTime> end = UpperMenu::GetEndOfOffer();
  if (!end) return "";
  const TimeSpan left = *end - GetDateTime();
  if (left.TotalSeconds() > -1)
    return fmt::format("{:02}H:{:02}M:{:02}S", left.Hours(), left.Minutes(), left.Seconds());
  UpperMenu::EndOffer();
  return "";
}

// ---- Which buttons react ----

bool TopBar::IsHeldByTutorial() {
  using enum eTutorialStates;
  const eTutorialStates state = CurrTutorialState;
  if (state >= PARTSEL_INTRODUCTION && state <= PARTSEL_PERSONALIZE_ROBOT) return true;
  if (state == NEWOWN_CREATE_ROBOT || state == NEWOWN_FIRST_FIGHT || state == NEWOWN_EDIT_ROBOT) return true;
  return bIsInUpgradeTutorial() && state != UPGRADE_MAP_PROGRESSION;
}

bool TopBar::IsAtInboxOrInventory(const IGameController* owner) {
  if (!owner) return false;
  const std::string screen = owner->CurrentScreenName();
  // Where there are both, neither may open the other: they would lead back to each other for ever.
  const bool hasBoth =
      owner->Name() == eGameControllers::MainController || owner->Name() == eGameControllers::PVPController;
  return screen == ScreenNames::INBOX_SCREEN || (hasBoth && screen == ScreenNames::GACHA_INVENTORY_SCREEN);
}
