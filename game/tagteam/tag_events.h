#pragma once
#include <string>

#include "game/career/ad_monetization_info.h"
#include "game/tagteam/roster_sale.h"
#include "game/tagteam/tag_result.h"

/// What analytics hear of fights of teams. Main thread only.
namespace TagEvents {

/// A fight begins: who is in the roster and who waits.
void SendStart();
/// To be called when all is settled.
void SendResult(const TagResult::Outcome& outcome);
/// The boosts that the player has used in the current fight, once.
void SendUsedBoosts();
/// For the report on the player's money, when the coins are in his purse.
void SendTAGModeFightEndQVA(int coins, bool isFightEnd);
/// Whether the player goes on with his next team: "Yes", "No".
void SendNextTeamAnswer(const std::string& answer);
// What he does on the map, and on the screen with the result: "Info_Button", "Reward_Chest".
void SendMapAction(const std::string& action);
void SendResultAction(const std::string& action);
/// Before the fight: "Info_Button", "Edit_Team", "Reward_Chest", "Boost_1".
void SendPrefightAction(const std::string& action);
/// What he says to the offer of a video before the fight: "Watch_Video", "Skip".
void SendVideoAnswer(const AdMonetizationInfo& rule, const std::string& answer);
/// `received` is what `VideoReward` has answered.
void SendVideoReward(const AdMonetizationInfo& rule, const RewardItem& received);

// ---- Popups that help for cash ----
inline constexpr const char* kHealing = "Tag_Robot_Healing";
inline constexpr const char* kFightPopup = "Tag_Fight_Popup";
/// What the player does there: {"Buff", "Close"}.
void SendHelpAction(const char* event, std::vector<std::string> action);
/// He wants to buy something; after the purchase, if he could pay.
void SendHelpSale(const char* event, std::vector<std::string> action, int price);
// What he has bought, for the report on his money.
void SendHealing(const std::vector<std::string>& robots, bool areAll, int price);
void SendBoosts(const std::vector<eTappableBuff>& boosts, int price);
/// A robot for the roster: "Pop_Up" when he sees it, "Get_Now" when he wants it.
void SendRosterSale(const std::string& action, const RosterSale& sale);
void SendRosterSaleDone(const RosterSale& sale, const RosterSale::Bought& bought);

}  // namespace TagEvents
