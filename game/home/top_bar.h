#pragma once
#include <array>
#include <optional>
#include <string>

class IGameController;
class Label;
class NumberCounting;
class ProgressBar;
enum class ePopupType : int;

/// What both top bars show and where their buttons lead: the one of the menus, `UserDataScreen_UGUI`, and that of
/// scenes without a canvas, `UserDataScreen`. `owner` is the controller whose screens stand below the bar; null: none.
namespace TopBar {

// ---- The player ----
/// 0 without a robot.
int RobotRank();
/// Counts to the rank. Without a robot there is only the name of the last one.
void ShowRobot(Label& name, NumberCounting& rank);
void ShowLevel(Label& number, ProgressBar& experience);
/// "30 / 120"
std::string Experience();
void ShowAchievementsOfPurse();

// ---- The money ----
enum Currency { Coins, Cash, Shards, kCurrencies };
std::array<int, kCurrencies> Amounts();
/// The first one that stands at another number than now, by weight: cash, coins, shards.
std::optional<Currency> FindChange(const std::array<NumberCounting*, kCurrencies>& shown);

// ---- Badges ----
bool HasInventoryBadge();
/// Somebody has put something into the inbox: it is counted anew.
void SetInboxDirty();
bool IsInboxDirty();
/// For each frame. True: `UpperMenu::inboxCount` was counted anew.
bool CountInbox();

// ---- The offer that ends soon ----
bool HasOffer(const IGameController* owner);
/// "02H:03M:04S". Empty when it was over, which ends it.
std::string CountDownOffer();

// ---- Which buttons react ----
/// A player who builds his first robot finds nothing but his way.
bool IsHeldByTutorial();
/// There the inventory's and the inbox's buttons lead nowhere.
bool IsAtInboxOrInventory(const IGameController* owner);

// ---- Where they lead ----
void OpenStore(const IGameController* owner);
void OpenProfile(const IGameController* owner);
void OpenInventory(IGameController* owner);
void OpenBattery(IGameController* owner);
void OpenPopup(IGameController* owner, ePopupType type);
/// The garage of the earlier menu points at the inbox.
inline bool bInboxFTUEShown = false;
/// The player has tapped it.
void EndInboxTutorial();

}  // namespace TopBar
