#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class RobotInfo;
struct RewardItem;

/// How events "Wallet" write robots and goods. A text is empty when the thing has no such word, or is not what it must
/// be. Main thread only.
namespace PlayerWalletQVA {

// ---- Robots; they may be null ----

/// "playerbot_2" for the robot in that slot of the player's, else "legend_vantor".
std::string GetRobotNameWalletQVA(const RobotInfo* robot);
/// The same for a robot or a model whose name is all that is known.
std::string GetRobotName(std::string_view name);
/// "stage2_118": the league of the player's robot, from 0, and its rank. Built robots have stage 0.
std::string GetStageRating(const RobotInfo* robot);
/// "gold"; of a built robot that of its best part, or that part's element.
std::string GetLeague(const RobotInfo* robot);

/// "Playerbot_1|Legend_hexley" and "Stage0_55|GOLD_120".
struct RosterWords {
  std::string robots, stages;
  int count = 0;
};
template <class Robot>
RosterWords DescribeRoster(const std::vector<std::shared_ptr<Robot>>& robots);
void AddToRoster(RosterWords& words, const RobotInfo& robot);

// ---- Goods ----

/// "robot", "parts_r_hands", "currency_gold"
std::string GetItemType(const RewardItem& item);
/// The robot of a part or move, the boost, the element of modules.
std::string GetItemName(const RewardItem& item);
/// "gold_96": the league and the rank that it has there as new.
std::string GetItemStageRating(const RewardItem& item);
/// How much the player has of it now; "-1" for what isn't counted.
std::string GetBalance(const RewardItem& item);
/// As `GetRobotNameWalletQVA` calls the robot once it is the player's; empty for other goods.
std::string GetItemNameOfOwnedRobot(const RewardItem& item);
/// Of a built robot that is for sale.
std::string GetNameRobotByorBuy(const RewardItem& item);

// ---- Details ----

template <class Robot>
RosterWords DescribeRoster(const std::vector<std::shared_ptr<Robot>>& robots) {
  RosterWords words;
  for (const auto& robot : robots) AddToRoster(words, *robot);
  return words;
}

}  // namespace PlayerWalletQVA
