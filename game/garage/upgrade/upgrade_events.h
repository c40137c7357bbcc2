#pragma once
#include <string>

#include "game/garage/upgrade/upgrade_item.h"

/// What analytics hear of the upgrade screen. An event's details are texts with ";" between them. Nothing is sent while
/// analytics are off.
namespace UpgradeEvents {

/// "R2_Fight_3": how far the player has come.
std::string Progress();

/// Two menus sell upgrades, and two details of their events differ.
enum class Source { Menu, EarlierMenu };

/// After a purchase. `cashOfStage` is what the next stage costs in cash; a delivery that was cut short is reported with
/// it.
void SendPurchase(const PlayerRobotInfo& robot, const UpgradeItem& item, eUpgradeWay way, const UpgradePrice& paid,
                  int cashOfStage, Source source = Source::Menu);
/// The player looks at another part, or at the offer for all stages. `what` is "HEAD" or "Part_Full_Upgrade".
void SendLook(const std::string& what, const UpgradeItem& item);
/// All parts of a built robot, or a whole stock robot, have come to the last stage of a league.
void SendSynergy(const PlayerRobotInfo& robot);

// ---- The tutorial ----
/// Something without money: "Tap_Select_Head_Upgrade".
void SendTutorial(const std::string& details);
/// The player got money for his first upgrade.
void SendTutorialGift(const UpgradePrice& gift);
/// He has bought the stage, or had it delivered at once.
void SendTutorialPurchase(const PlayerRobotInfo& robot, const UpgradeItem& item, eUpgradeWay way,
                          const UpgradePrice& paid);

}  // namespace UpgradeEvents
