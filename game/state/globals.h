#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/state/game_enums.h"

class RobotInfo;

/// The blackboard of the game: what screens and scenes, which know little of each other, hand to one another, and the
/// values that tune the game. Everything here lives in memory and starts anew with the program; what must last is in
/// game/state/globals_saved.h. Main thread only, and not before `main`. Other parts of the game add their own members
/// in headers of their own.
namespace Globals {

// ---- The next or current fight ----

inline std::shared_ptr<RobotInfo> playerRobot;
inline std::shared_ptr<RobotInfo> opponentRobot;
inline eRipOffLevel aiRipOffLevel = eRipOffLevel::Low;
inline bool isTagMode = false;              ///< a fight of teams
inline bool bIsPlayerSwappedRobot = false;  ///< in it; for achievements
inline int MAX_PLAYERS_IN_EACH_TEAM = 3;
inline float MaxAngleAllowed = 40;
inline eTagReplaybilityDifficulty eSelTagDifficulty = eTagReplaybilityDifficulty::NONE;
inline int iTagReplayabilityUnlockedFightNo = 2;  ///< the checkpoint from which replays are offered
inline bool bIsPaidHealthPopUpActive = false;
inline CharacterState currSpecialMoveState = CharacterState::None;
inline bool bIsSwipeEnable = false;
inline int m_swipeCount = 0;
inline std::vector<eTappableBuff> listUsedBuffs;  ///< in this fight, in their order
inline bool gIsEqualizeFromWarningPopup = false;
inline bool gIsRewardRestartPress = false;        ///< he fights again from a result, and may take a boost first
inline bool gIsBuffFromWarningPopup = false;      ///< the warning before a fight led him to the shop of boosts
inline bool bIsCmdBtnClickedInPauseMenu = false;  ///< the player has looked up the moves
inline bool InstiatePrefight3dRobots = false;     ///< the pre-fight screen has to build its robots
inline std::string InstallTime_CR = "CR63";       ///< the opponent's build in the first tutorial
inline std::string BYORCubemapName = "byor_arena";

extern const std::vector<std::string> arenaNames;
std::string GetRandomArenaName();

// ---- Sound, controls and picture ----

inline float gMusicVol = 0.5f;  // volumes go from 0 to 1
inline float gSFXVol = 0.75f;
inline float gCrowdVol = 0.5f;
inline int m_iQualityLevel = 1;  ///< 0 to 6, by the device

// ---- What a new player starts with ----

inline std::string gUSER_NAME_DEFAULT = "Player1";
inline int gUSER_COIN = 0;
inline int gUSER_CASH = 0;
inline int gUSER_ELEMENTAL_FIRE = 0;
inline int gUSER_ELEMENTAL_DARKMATTER = 0;
inline int gUSER_ELEMENTAL_ELECTRIC = 0;
inline int gUSER_ELEMENTAL_ICE = 0;
inline int gUSER_STEEL = 0;

// ---- Rules. Game variables replace the ones that are no constants when the program starts ----

inline constexpr float gBASE_FACTOR = 0.2f;
inline constexpr int gBASE_XP = 1000;

// The fight of the career, by tier and index, that unlocks elemental parts, live events and team fights.
inline int UNLOCK_ELEMENTAL_PART_TIER = 2;
inline int UNLOCK_ELEMENTAL_PART_FIGHT = 0;
inline int LE_UNLOCK_TIER = 0;
inline int LE_UNLOCK_FIGHT_NO = 4;
inline int TAG_UNLOCK_TIER = 1;
inline int TAG_UNLOCK_FIGHT = 0;
// Upgrades that a robot needs for its second and third special move.
inline int SP_2_UPGRADE_COUNT = 42;
inline int SP_3_UPGRADE_COUNT = 84;
// Percent off when a part of that league is upgraded in one go.
inline int FULL_UPGRADE_BRONZE_DISCOUNT = 10;
inline int FULL_UPGRADE_SILVER_DISCOUNT = 10;
inline int FULL_UPGRADE_GOLD_DISCOUNT = 10;
inline int FULL_UPGRADE_PLATINUM_DISCOUNT = 10;
// What the warning before a fight suggests when the opponent's rank is higher by more than MIN and at most MAX.
inline int BUFF_POPUP_MIN_RANK = -9;
inline int BUFF_POPUP_MAX_RANK = 3;
inline int UPGRADE_POPUP_MIN_RANK = 3;
inline int UPGRADE_POPUP_MAX_RANK = 9;
inline int EQUALIZE_POPUP_MIN_RANK = 9;
inline int TIME_ZONE_CAT_END_TIME_IN_HOURS = 2;
inline int FULL_PARTS_PURCHASE_COIN_COST = 60000;  ///< coins that a first built robot should take
inline float TITLEOFFER_COOLING_TIME_IN_HOURS = 4;
inline float STARTER_PACK_COOLING_TIME_IN_HOURS = 4;
inline int STARTER_PACK_PROBABILITY = 50;  ///< percent
inline int FEATURED_OFFER_POPUP_UNLOCK_LEVEL = 3;
inline int DEFAULT_TAB_SHOWN_ON_STORE_CLICK = 0;
inline bool SHOW_CAREER_REWARDS = true;
inline bool ENABLE_LEGAL_INFO = true;
inline int TimeinMinutes = 0;       ///< from the start of the program to the first advertisement
inline int m_iAddTimeInterval = 0;  ///< minutes between two advertisements
// What an unlock paid by an advertisement is worth in cash and coins.
inline int AdMonitization_Gold = 2;
inline int AdMonitization_Silver = 1500;
inline int FREE_BYOR_SLOTS = 4;  ///< for built robots

// ---- Switches of services and of this build ----

inline bool gSupersonicEnable = true;  ///< rewards for watching videos are offered
inline bool gChartboostEnable = true;  ///< advertisements may come between two screens
inline bool gRateUsEnable = true;      ///< the home screen asks for a rating
inline bool gNewsFeedEnable = false;
inline bool gDisableEvents = false;
inline bool gDisableFacebook = false;
inline bool gIsLDBuild = false;             ///< a weak device
inline bool IsBillingAvailable = false;     ///< the store has told what it sells
inline bool bHandleBlockCondition = false;  ///< as the price list's HANDLE_BLOCK_CONDITION says
// A tall screen: some panels shrink by the factor, others move inward, by world units.
inline bool IsIPhoneX = false;
inline float fIPhoneXScaleFactor = 0.915f;
inline float fIPhoneXOffsetX = 1.65f;
inline float fIPhoneXOffsetY = 1;
inline bool bIsChristmaxFestivalFlag = false;
inline bool bHalloweenFestivalFlag = false;
inline bool IsFNSandboxOn = false;  ///< the online services' trial side
inline bool bIsConsoleCheatEnabled = false;
inline bool isDebugLogOn = false;

// ---- From one screen to another ----

inline eInAppScreen gInAppScreen = eInAppScreen::coin_selector;  ///< the tab that the store opens with
inline bool gFromBatteryPopup = false;                           ///< a purchase from an energy popup
inline std::string CurrentDirectPurchesingId;
inline bool bIsPlayVideoAvaiable = false;
inline bool isCustomPopUpActive = false;  ///< written through `bIsCustomPopUpActive`, which also tells the screens
inline bool bIsLocalNotiPopUpActive = false;
inline bool bIsTimeBasedChallengedPopUpActive = false;
inline bool bShowNFPopup = true;  ///< the news may still open by themselves, once for each start
inline int iSetBannerID = -1;
inline bool m_bPlayAnimation = false;
inline bool DisableFTUE = false;  ///< no tutorial for new players
inline Event<> OnFirstFTUEComplete;
inline bool ClearInboxOnLaunch = true;
// What came with the notification that opened the game.
inline std::optional<std::string> rewardDataPayload;
inline std::optional<std::string> localPushPayload;
inline std::string localTimeBasedChallengePayload;

/// What the player gets for a robot that he already had.
struct DuplicateRobotInfo {
  std::string m_sRobotName;
  int m_iNextRank = 0;
  int m_iCurrentRank = 0;
  eLeague m_eNextLeague = eLeague::NONE;
  eLeague m_eCurrentLeague = eLeague::NONE;
  eRobotPurchaseType m_ePurchaseType = eRobotPurchaseType::NONE;
  eElement m_eElementType = eElement::NONE;
  int m_iElementQuantity = 0;
  int m_iCoinsQty = 0;
};
inline bool bIsRobotDuplicated = false;  ///< the robot that was given last; then the next member describes it
inline std::optional<DuplicateRobotInfo> objDuplicateRoboInfo;

// ---- The online account ----

inline bool IsUserLoggedIn = false;
inline bool IsPvPBtnClicked = false;  ///< before the login
inline bool bIsLoginPopupShown = false;
inline std::string PNAccessToken;  ///< for push notifications
// The balances of the save that came with the login, as the offer to restore it shows them.
inline std::string CASH;
inline std::string COINS;
inline std::string FIRE;
inline std::string DARKMATTER;
inline std::string ELECTRIC;
inline std::string ICE;
inline std::string SHARDS;
inline std::string LEVEL;
inline int64_t LastTimeInSeconds = 0;  ///< when this device's save went to the server last
/// Takes `LastTimeInSeconds` and the volumes from the save: at the start, and after another save has come.
void Init();

/// What analytics call the screens.
extern const std::map<std::string, std::string> gQVAScreenEvent;

}  // namespace Globals
