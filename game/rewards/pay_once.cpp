#include "game/rewards/pay_once.h"

#include "engine/storage/preferences.h"
#include "game/rewards/give_reward.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"

static constexpr const char* kPaidIds = "PaidMessages";  // in the save, with "~" between them

OncePaid PayOnce(const std::string& id, const std::vector<RewardItem>& rewards, const std::function<void()>& mark) {
  std::string paidIds = CustomPlayerPref::GetString(kPaidIds);
  const std::vector<std::string> known = Globals::Split(paidIds, '~');
  OncePaid paid{.isNew = std::ranges::find(known, id) == known.end()};
  if (paid.isNew) {
    const Preferences::Hold together(Preferences::Shared());
    CustomPlayerPref::SetString(kPaidIds, paidIds.empty() ? id : paidIds + "~" + id, true);
    paid.given = GiveRewards(rewards);
  }
  // The server's save will take this one's place, and the reward with it: then he can claim it again.
  if (!UpperGame::IsSaveToComeBack() && Preferences::Shared().Save()) mark();
  return paid;
}
