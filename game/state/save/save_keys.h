/*
 * Gives the fixed texts from which the names of saved values are made. Some are used whole, others
 * go behind a robot's name or before a number or an id. `CustomPlayerPref` encrypts the finished
 * name to find its entry, so the text between the quotes is what binds a save to the code, down to
 * letter case and spelling. The constant in front of it may be renamed freely. Two constants with
 * the same text would share one entry, so a new text must differ from all that are in use.
 */
#pragma once

/// The names under which the game saves its values, see game/state/save/custom_player_pref.h. Some are only the stem of
/// longer ones. Players' saves hold them: a name that has been in use never changes.
namespace PlayerPrefData {

// ---- Behind the name of a robot and "_" ----

inline constexpr char KeySuffix_Rank[] = "Rank";
// `SaveRobotTier` adds the robot's name and the underscore: "Atlas" gives "Atlas_Tier".
inline constexpr char KeySuffix_Tier[] = "Tier";
// Looked up in the plain preferences, where the finished name stands unencrypted.
inline constexpr char KeySuffix_DamageLevel[] = "DamageLevel";
// The statistics go behind the robot's name in lower case: "Atlas" gives "atlas_gl_stats_total".
// This pair is read by `LoadRobotStatsInfo`, but `SaveRobotStatsInfo` doesn't write it.
inline constexpr char KeySuffix_RobotStatsGlobal_TotalFight[] = "gl_stats_total";
inline constexpr char KeySuffix_RobotStatsGlobal_WinFight[] = "gl_stats_win";
// Read but not written with the statistics, like the global pair.
inline constexpr char KeySuffix_RobotStatsLocal_TotalFight[] = "lo_stats_total";
inline constexpr char KeySuffix_RobotStatsLocal_WinFight[] = "lo_stats_win";
// Total and wins are written together by each `SaveRobotStatsInfo`, whatever the mode.
inline constexpr char KeySuffix_RobotStatsCareer_TotalFight[] = "ca_stats_total";
inline constexpr char KeySuffix_RobotStatsCareer_WinFight[] = "ca_stats_win";
// This one and the next change only when `SaveRobotStatsInfo` is told of a rip-off that succeeded.
inline constexpr char KeySuffix_RobotStats_Ripoff_Total[] = "robotstats_ripoff_total";
// "sucess" is part of the saved name; another spelling would start a new count at 0.
inline constexpr char KeySuffix_RobotStats_Ripoff_Sucess[] = "robotstats_ripoff_sucess";
// Holds the total itself and not the last gain: `SaveRobotStatsInfo` writes `m_totalEarning` over
// it.
inline constexpr char KeySuffix_RobotStats_TotalEarning[] = "robotstats_total_earning";

// ---- Other pieces of names ----

/// Behind the name of a robot or the key of a challenge: how often the player has looked at it.
inline constexpr char KeySuffix_ExploredCount[] = "ExploredCount";
// Brings its own underscore, unlike the suffixes above. Joined by the helper that adds one, it
// would give "Atlas__cores", a different entry.
inline constexpr char Key_RobotCoresSuffix[] = "_cores";  ///< behind a robot's name
// Joined with a hyphen that is already in the text, so nothing goes between.
inline constexpr char Key_ModSuffix[] = "-Info";          ///< behind a mod's key
// The underscore at the end belongs to the stem; `SavePVPFightNo` puts the id directly behind it.
inline constexpr char Key_PVPFightNo[] = "PVPFightNo_";   ///< before a league's id

// ---- Save bookkeeping, versions and sessions ----

inline constexpr char Key_Stored_Prefs[] = "PrefsKeysString";
inline constexpr char Key_AllIntKeyLoadedInString[] = "AllIntKeyLoadedInString";
// The text has nothing of the constant's name but "Version", so a search in a save must go by
// "Version_2". It isn't the "version" that `ReadEntry` leaves out.
inline constexpr char Key_FTUE_Version[] = "Version_2";
inline constexpr char Key_Data_AssetBundleVersion[] = "Data_AssetBundleVersion";
inline constexpr char Key_LastVersion[] = "LastVersionURL";
// Holds the server's time in seconds, as a text. `ReplaceSave` doesn't count it as a value of a
// player: a map with this alone is refused.
inline constexpr char Key_LAST_SAVED_TIME[] = "Key_LAST_SAVED_TIME";
// Used whole by `SaveCurrentGameVersion`, although the constant is called a suffix. The "Key_" at
// the beginning is part of the saved text.
inline constexpr char KeySuffix_NormalUpdate_Version_Key[] = "Key_LAST_SAVED_GAME_VERSION";
inline constexpr char Key_GameVersionOnCloud[] = "GameVersionOnCloud";
// Not the same entry as "GameVersionOnCloud" above: what is saved under one isn't seen under the
// other.
inline constexpr char key_GameCloudVersion[] = "GameCloudVersion";
inline constexpr char key_WhatsNewVersion[] = "WhatsNewVersion";
inline constexpr char key_PreviousVersion[] = "PreviousVersion";
inline constexpr char Key_ICLOUD_TIME_TICK[] = "ICloudTimeTick";
inline constexpr char Key_lastFileUpdatedTime[] = "lastFileUpdatedTime";
inline constexpr char Key_LegalInfo[] = "LegalInfo";
inline constexpr char Key_InstalledDate[] = "InstalledDate";
inline constexpr char key_LaunchDate[] = "LaunchDate";
inline constexpr char key_UserSessions[] = "UserSessions";
inline constexpr char key_LaunchTimeInterval[] = "LaunchTimeInterval";
inline constexpr char key_LastAdShowTimeInterval[] = "LastAdShowTimeInterval";
inline constexpr char Key_TimeSinceLastLoginTicks[] = "TimeSinceLastLoginTicks";
inline constexpr char key_DecalDataRemoved[] = "DecalDataRemoved";

// ---- Settings ----

inline constexpr char Key_CURRENT_LANGAUGE[] = "CurrentLangauge";
inline constexpr char Key_CURRENT_BUTTONCONFIG[] = "CurrentButtonConfig";
// The three volumes are in lower case in the save. "Music_Volume" would be another entry, as the
// cipher gives another result for it.
inline constexpr char Key_Crowd_Volume[] = "crowd_volume";
inline constexpr char Key_Music_Volume[] = "music_volume";
inline constexpr char Key_Sfx_Volume[] = "sfx_volume";
// Only the first letter is a capital here, unlike in the constant.
inline constexpr char Key_LOADING_TIPS[] = "Loading_tips";

// ---- Player, wallet and level ----

inline constexpr char Key_SelectedRobotName[] = "SelectedRobotName";
inline constexpr char Key_PlayerCurrentTier[] = "PlayerCurrentTier";
inline constexpr char Key_USER_NAME_DEFAULT[] = "USER_NAME_DEFAULT";
inline constexpr char Key_USER_COIN[] = "USER_COIN";
inline constexpr char Key_USER_CASH[] = "USER_CASH";
inline constexpr char Key_USER_ELEMENTAL_FIRE[] = "USER_ELEMENTAL_FIRE";
inline constexpr char Key_USER_ELEMENTAL_DARKMATTER[] = "USER_ELEMENTAL_DARKMATTER";
inline constexpr char Key_USER_ELEMENTAL_ELECTRIC[] = "USER_ELEMENTAL_ELECTRIC";
inline constexpr char Key_USER_ELEMENTAL_ICE[] = "USER_ELEMENTAL_ICE";
inline constexpr char Key_USER_STEEL[] = "USER_STEEL";
// Begins with the whole text of `Key_USER_COIN`, which does no harm: entries are found by the
// complete name, never by its beginning.
inline constexpr char Key_USER_COIN_SPENT[] = "USER_COIN_SPENT";
inline constexpr char Key_USER_CASH_SPENT[] = "USER_CASH_SPENT";
// Ends in "Spend" in the save, though the constant says "Spent". The next one does the same.
inline constexpr char key_TotalSumSpent[] = "TotalSumSpend";
inline constexpr char key_MaxSumSpent[] = "MaxSumSpend";
// Neither this text nor the next has the "IS" of its constant.
inline constexpr char Key_IS_PREMIUM_USER[] = "premium_user";
inline constexpr char Key_IS_OLD_PLAYER[] = "old_player";
inline constexpr char Key_USER_LEVEL[] = "USER_LEVEL";
inline constexpr char Key_USER_XP[] = "USER_XP";
inline constexpr char Key_OVERALL_XP[] = "OVERALL_XP";
inline constexpr char Key_BASE_XP[] = "BASE_XP";

// ---- Energy ----

inline constexpr char Key_USER_DEFAULT_BATTERY[] = "USER_DEFAULT_BATTERY";
inline constexpr char Key_USER_MAX_BATTERY_LEVEL[] = "USER_MAX_BATTERY_LEVEL";
inline constexpr char Key_USER_FREE_BATTERY_RECHARGE[] = "USER_FREE_BATTERY_RECHARGE";
// Has no mark of the mode in it; the counterpart below differs only by "PvP" in front. Mixing up
// the two constants would compile and read the other value.
inline constexpr char Key_BATTERY_LAST_FILLING_TICK[] = "LastFillingTick";
// Keeps "Key_" in the saved text, as the next one does, while the names above them begin with
// "USER_".
inline constexpr char Key_PVP_USER_DEFAULT_BATTERY[] = "Key_PVP_USER_DEFAULT_BATTERY";
inline constexpr char Key_PVP_USER_MAX_BATTERY_LEVEL[] = "Key_PVP_USER_MAX_BATTERY_LEVEL";
inline constexpr char Key_PVP_BATTERY_LAST_FILLING_TICK[] = "PvPLastFillingTick";
// The words stand in another order than in the constant: "FastBatteryRecharge".
inline constexpr char Key_INAPP_FAST_RECHARGE[] = "FastBatteryRecharge";
inline constexpr char Key_DEFAULT_ENERGY_RECEIVED[] = "DefaultEnergyReceived";
// The saved text lacks the "in" of the constant, and has one more underscore.
inline constexpr char key_Generated_in_BatterySession[] = "Key_Generated_Battery_Session";

// ---- Owned robots, parts, moves and gacha ----

inline constexpr char Key_OwnedRobot[] = "OwnedRobot";
// Says how many numbered entries are valid. With 2 here, `LoadOwnedRobotList` reads "OwnedRobot1"
// and "OwnedRobot2" and ignores a third that may still be stored.
inline constexpr char Key_OwnedRobotsListCount[] = "OwnedRobotsListCount";
// Without "Key_" in the text, whereas the four with a tier have it. A name built by putting the
// tier into this one would miss them.
inline constexpr char Key_Owned_Parts_Data[] = "Owned_Parts_Data";
inline constexpr char Key_Tier1_Owned_Parts_Data[] = "Key_Tier1_Owned_Parts_Data";
inline constexpr char Key_Tier2_Owned_Parts_Data[] = "Key_Tier2_Owned_Parts_Data";
inline constexpr char Key_Tier3_Owned_Parts_Data[] = "Key_Tier3_Owned_Parts_Data";
inline constexpr char Key_Tier4_Owned_Parts_Data[] = "Key_Tier4_Owned_Parts_Data";
inline constexpr char Key_Owned_Anims_Data[] = "Key_Owned_Anims_Data";
inline constexpr char Key_GACHA_INVENTORY_KEYS_STRING[] = "gacha_inventory_keys_string";
inline constexpr char key_GachaSystemData[] = "GachaSystemData";
inline constexpr char key_FirstTime_Inventory[] = "firsttime_inventory";
inline constexpr char Key_Is_Inventory_Badge_Show[] = "Key_Is_Inventory_Badge_Show";
// The double s at the end is in the saved text and has to stay.
inline constexpr char Key_Total_BYOR_Slots[] = "Key_Total_BYOR_Slotss";
inline constexpr char Key_Last_Equipped_Custom_Robot[] = "Last_Equipped_Custom_Robot";
inline constexpr char Key_Last_Equipped_Legend_Robot[] = "Last_Equipped_Legend_Robot";
inline constexpr char key_ElementalPartsUnlocked[] = "ElementalPartsUnlocked";
inline constexpr char Key_MainColor_Property[] = "Key_MainColor_Property";
inline constexpr char Key_SecondColor_Property[] = "Key_SecondColor_Property";
inline constexpr char Key_ThirdColor_Property[] = "Key_ThirdColor_Property";
inline constexpr char Key_Selected_Texture[] = "Key_Selected_Texture";
inline constexpr char Key_Is_FBSync_BYOR[] = "Key_Is_FBSync_BYOR";
// Only a number follows this stem, from 1 on, so a ticket can't land on the entry of the count,
// whose text begins the same way.
inline constexpr char key_FreeRobotTicketList[] = "FreeRobotTicket";
// `DeleteFreeRobotTicket` lowers it after moving the remaining tickets to the front.
inline constexpr char key_FreeRobotTicketCount[] = "FreeRobotTicketCount";
// Stem of the numbered tickets, "TicketRecieved1" being the first. Both this and the count depend
// on the same spelling in old saves.
inline constexpr char key_ticketRecievedList[] = "TicketRecieved";
// Setting this to 0 is all that `DeleteTicketinRecievedList` does; the entries behind it remain.
inline constexpr char key_ticketRecievedList_count[] = "TicketRecievedCount";

// ---- Career progress ----

inline constexpr char Key_TournamentTier[] = "TournamentTier";
// The L in the middle is a capital in the save, but not in the constant.
inline constexpr char Key_TournamentUnlockedTier[] = "TournamentUnLockedTier";
inline constexpr char Key_TournamentFightIndex[] = "TournamentFightIndex";
inline constexpr char key_Tournament_Gamefinish[] = "Tournament_GameFinish";
inline constexpr char key_IsTierRewardScreen[] = "TierRewardScreen";
// Spelled unlike the constant, which has "AMATEUR"; the text between the quotes is the one to look
// for.
inline constexpr char Key_FS_AMATEUR[] = "FS_AMEATURE_DIFFICULTY";
inline constexpr char Key_FS_PRO[] = "FS_PRO_DIFFICULTY";
inline constexpr char Key_CurrentFreesparringNo[] = "CurrentFreesparringNo";
// Differs from the name above by "Won" alone. They are separate entries, and writing one leaves
// the other as it is.
inline constexpr char Key_CurrentFreesparringWonNo[] = "CurrentFreesparringWonNo";
// Ends in "Id", with a small d, where the constant has "ID".
inline constexpr char Key_CurrentChallengeID[] = "CurrentChallengeId";
inline constexpr char Key_CompletedChallengeKeys[] = "CompletedChallengeKeys";
inline constexpr char Key_NextChallengeTimeTick[] = "NextChallengeTimeTick";
inline constexpr char Key_CurrentLadderNo[] = "CurrentLadderNo";
inline constexpr char Key_CurrentLadderCompleted[] = "CurrentLadderCompleted";
// Shortened in the save, as is the next: neither text contains the word from its constant.
inline constexpr char Key_CurrentSurprisematchNo[] = "Current_SPZ_MCT_No";
inline constexpr char Key_CurrentSurprisematchCompleted[] = "Current_SPZ_MCT_Done";
// Saved as the number of the enumerator. `SaveContinueSession` writes this and the two below
// together, and `LoadContinueSession` reads all three, so a change to one should keep the others
// in step.
inline constexpr char Key_ContinueSessionGameMode[] = "CONTINUE_SESSION_GAMEMODE";
// A plain number, taken over without the conversion that the other two values of the session go
// through.
inline constexpr char Key_ContinueSessionTier[] = "CONTINUE_SESSION_TIER";
inline constexpr char Key_ContinueSessionFSdifficulty[] = "CONTINUE_SESSION_FSDIFFICULTY";
inline constexpr char Key_Consecutive_loss_in_TOU[] = "Consecutive_loss_in_TOU";
// The four regions differ in the last digit only, which starts at 1. Each has an entry of its own.
inline constexpr char Key_Consecutive_loss_in_Ladder_Region1[] = "Consecutive_loss_in_Ladder_Region1";
inline constexpr char Key_Consecutive_loss_in_Ladder_Region2[] = "Consecutive_loss_in_Ladder_Region2";
inline constexpr char Key_Consecutive_loss_in_Ladder_Region3[] = "Consecutive_loss_in_Ladder_Region3";
inline constexpr char Key_Consecutive_loss_in_Ladder_Region4[] = "Consecutive_loss_in_Ladder_Region4";
inline constexpr char Key_Free_Retry_Used[] = "Free_Retry_Used";
inline constexpr char Key_FirstFightAfterPurchasingNewRobots[] = "FirstFightAfterPurchasingNewRobots";
inline constexpr char Key_IsLastFightWon[] = "IS_LAST_FIGHT_WON";
inline constexpr char Key_LADDER_WIN_TIMEEXPANSTION[] = "LADDER_WIN_TIMEEXPANSTION";
// The text leaves out the "MATCH" of the constant and isn't all capitals.
inline constexpr char Key_MATCH_TIME_LIMIT_EXTENDER[] = "Time_Limit_Extender";

// ---- Buffs, potions and mods ----

inline constexpr char Key_TINKER_BUFF[] = "TINKER_BUFF";
// Saved as "CYCLE", not "LIFECYCLE". It begins with the text of the buff above and is still a
// separate entry.
inline constexpr char Key_TINKER_BUFF_LIFECYCLE[] = "TINKER_BUFF_CYCLE";
inline constexpr char Key_CURRENT_TAPPABLE_BUFF[] = "CURRENT_TAPPABLE_BUFF";
inline constexpr char Key_PLAYER_BOOST[] = "Player_Boost";
inline constexpr char Key_INAPP_REWARD_COIN_DOUBLER[] = "Reward_Coin_Doubler";
inline constexpr char Key_PlayerActivePotion[] = "PlayerActivePotion";
// The text of the potion itself with "Timer" behind it, so a suffix of that kind must not be added
// to the potion's name for anything else.
inline constexpr char Key_PlayerActivePotionTimer[] = "PlayerActivePotionTimer";
// The slots are numbered from 0, unlike the lists of robots and tickets, which begin at 1.
inline constexpr char Key_MODSlot0[] = "MODSlot0";
inline constexpr char Key_MODSlot1[] = "MODSlot1";
inline constexpr char Key_MODSlot2[] = "MODSlot2";
inline constexpr char Key_SelModsData[] = "SelModsData";
inline constexpr char Key_MODRefreshTimer[] = "MODRefreshTimer";
inline constexpr char Key_MODRerollCost[] = "MODRerollCost";

// ---- Tutorials, first-time flags and tips ----

inline constexpr char Key_ByorTutorial_Active[] = "BYORTUTORIAL_ACTIVE";
// Also the end of the texts before and after this one. Since whole names are compared, the three
// don't touch each other.
inline constexpr char Key_Tutorial_Active[] = "TUTORIAL_ACTIVE";
inline constexpr char Key_Upgrade_Tutorial_Active[] = "UPGRADE_TUTORIAL_ACTIVE";
inline constexpr char Key_Delay_Upgrade_FTUE[] = "DELAY_UPGRADE_FTUE";
inline constexpr char Key_FirstTime_Tournament[] = "FIRSTTIME_TOURNAMENT";
inline constexpr char Key_Tutorial_Notification[] = "TUTORIAL_NOTIFICATION";
// The "First" of the constant is missing in the save, and the spelling "EXAUST" belongs to the
// name.
inline constexpr char Key_First_Battery_Exaust[] = "BATTERY_EXAUST";
inline constexpr char Key_First_RipOff[] = "FIRST_RIPOFF";
// Has "_SHOWN" at its end, which the constant doesn't tell.
inline constexpr char Key_First_GC_Help[] = "FIRST_GC_HELP_SHOWN";
// Here the constant and the text are spelled differently: "Upgrade_State" is what saves contain.
inline constexpr char Key_Upgarde_state[] = "Upgrade_State";
inline constexpr char Key_PaintShop_Tutorial_State[] = "PaintShop_Tutorial_State";
inline constexpr char Key_PaintShop_FTUE_Coins_Given[] = "PaintShop_FTUE_Coins_Given";
inline constexpr char Key_Is_Coin_Reward_For_Upgrade_Given[] = "CoinRewardForUpgradeGiven";
inline constexpr char Key_Is_Cash_Reward_For_Install_Given[] = "CashRewardForInstallGiven";
// Keeps the "Key_" that the texts of the two rewards above don't have.
inline constexpr char Key_Is_Buff_Reward_Given[] = "Key_Is_Buff_Reward_Given";
inline constexpr char Key_BYOR_Tutorial_State[] = "BYOR_Tutorial_State";
inline constexpr char Key_New_Tutorial_State[] = "New_Tutorial_State";
inline constexpr char Key_Is_PaintShop_Tutorial_Active[] = "IsPaintShopTutorialActive";
inline constexpr char Key_Is_Moves_Tutorial_Active[] = "IsMovesTutorialActive";
inline constexpr char Key_Is_Ladder_Tutorial_Active[] = "IsLadderTutorialActive";
inline constexpr char Key_Is_Challenge_Tutorial_Active[] = "IsChallengeTutorialActive";
inline constexpr char Key_Is_First_Upgrade_Cash_Given[] = "IsFirstUpgradeCashGiven";
inline constexpr char Key_Is_Personalize_Tutorial_Active[] = "IsPersonalizeTutorialActive";
inline constexpr char Key_Is_Build_FTUE_Cash_Given[] = "IsBuildFTUECashGiven";
inline constexpr char Key_Is_Inbox_Tutorial_Active[] = "IsInboxTutorialActive";
// The saved text begins with "Dealer", as do the next three, and not with the "INTRO" of their
// constants.
inline constexpr char Key_INTRO_DEALER_POPUP[] = "Dealer_Intro_Popup";
inline constexpr char Key_INTRO_UPGRADE_POPUP[] = "Dealer_Upgrade_Popup";
inline constexpr char Key_INTRO_BUFF_POPUP[] = "Dealer_Buff_Popup";
inline constexpr char Key_INTRO_PAINTSHOP_POPUP[] = "Dealer_PaintShop_Popup";
// The one among these popups that begins with "Achievement".
inline constexpr char Key_INTRO_ACHIEVEMENT_POPUP[] = "Achievement_Intro_Popup";
inline constexpr char Key_SHOW_OFFER_INAPP[] = "Show_Offer_Inapp";
// Neither this text nor the next contains the "TIP" of its constant.
inline constexpr char Key_SHOW_FREE_ENERGY_BUBBLE_TIP[] = "Show_Free_Energy_Bubble";
inline constexpr char Key_INSTANT_DELIVERY_BUBBLE_TIP[] = "Show_Instant_Delivery_Bubble";
inline constexpr char Key_BUBBLE_TIP_FOR_KEY_SHOWN[] = "BubbleTipForKeyShown";
inline constexpr char Key_FREE_ROBOT_TIP_SHOWN[] = "FreeRobotTipShown";
inline constexpr char Key_Is_Asset_Download_Notice_Shown[] = "IsAssetDownloadNoticeShown";
inline constexpr char key_RosterHandAnimState[] = "RosterHandAnimState";
inline constexpr char key_IsTAGMapInfoShown[] = "IsTAGMapInfoShown";
inline constexpr char Key_DAILY_BATTLE_REWARD_SCREEN_SHOWN[] = "DailyBattleRewardScreenShown";
inline constexpr char key_WhatsNewImageInGachaScreen[] = "WhatsNewImageInGachaScreen";
inline constexpr char Key_TRAILER_PLAYED_COUNT[] = "trailer_played_count";

// ---- Offers and store ----

inline constexpr char Key_PromationalDealLaunch[] = "PromoLaunch";
// An abbreviated text that can't be derived from the constant; it must be copied exactly.
inline constexpr char Key_NotificationOfferRobotName[] = "NFY_OFFER_RBNAME";
inline constexpr char Key_Starter_Pack_Expired[] = "StarterPackExpired";
// One letter decides between this and the name above it: "StarterPackExpired" without its d,
// followed by "Time".
inline constexpr char Key_Starter_Pack_Expire_Time[] = "StarterPackExpireTime";
inline constexpr char Key_Is_Starter_Pack_Purchased[] = "IsStarterPackPurchased";
inline constexpr char Key_Is_Custom_Pack_Purchased[] = "IsCustomPackPurchased";
inline constexpr char Key_Custom_Pack_CDNImgList[] = "CustomPackCDNImgList";
inline constexpr char key_RosterOffer2Bought[] = "RosterOffer2Bought";
inline constexpr char key_PointerOffer1Index[] = "PointerOffer1Index";
inline constexpr char key_COfferKey[] = "COfferKey";
inline constexpr char key_COfferTimer[] = "COfferTimer";
inline constexpr char key_COfferPackData[] = "COfferPackData";
// Ends in "Key" in the save, though the constant ends in "Data".
inline constexpr char key_SilverBonusOfferData[] = "SilverBonusOfferKey";
inline constexpr char key_OfferProgressTier[] = "OfferProgressTier";
inline constexpr char Key_TitleOfferTime[] = "TitleOfferTime";
// The constants of this and the next two say "Show" where the saved texts say "Open".
inline constexpr char Key_TitleOfferAutoShowTime[] = "TitleOfferAutoOpenTime";
inline constexpr char Key_StarterPackAutoShowTime[] = "StarterPackAutoOpenTime";
inline constexpr char Key_FeaturedOfferAutoShowTime[] = "FeaturedOfferAutoOpenTime";
inline constexpr char Key_WalletOfferTriggeredSession[] = "WalletOfferTriggeredSession";

// ---- Social network and country ----

inline constexpr char Key_FACEBOOK_ID[] = "FacebookID";
inline constexpr char Key_APPLE_ID[] = "AppleID";
inline constexpr char Key_FACEBOOK_INVITE_COUNT[] = "FacebookInviteCount";
inline constexpr char Key_FACEBOOK_INVITE_TIME[] = "FacebookInviteTime";
// "Mgs" is how the saved text has it, while the constant says "MSG".
inline constexpr char Key_FACEBOOK_INVITE_MSG_POPUP_SHOWN[] = "FacebookInviteMgsPopupShown";
inline constexpr char Key_FACEBOOK_REWARD[] = "Facebook_Reward";
inline constexpr char Key_FACEBOOK_LIKE_COIN_COLLECTED[] = "FacebookLikeCoinCollected";
inline constexpr char Key_YOUTUBE_LIKE_COIN_COLLECTED[] = "YoutubeLikeCoinCollected";
inline constexpr char Key_TWEETER_LIKE_COIN_COLLECTED[] = "TweeterLikeCoinCollected";
// The spelling "Initilised" is shared by the constant and the save; correcting the text would make
// the old entry unreachable.
inline constexpr char Key_GOOGLE_PLAY_SERVICE_INITILISED[] = "GooglePlayServicesInitilised";
// Begins with a small letter and resembles its constant only in part.
inline constexpr char Key_FBLoginStatusSave[] = "userdidFBLogin";
inline constexpr char Key_CountryCode[] = "CountryCode";
// The beginning of the text above, and an entry of its own.
inline constexpr char Key_Country[] = "Country";

// ---- Leaderboards, statistics and fight report ----

inline constexpr char Key_OVERALLFIGHTPLAY[] = "OA_FP";
// Letters only hint at the constant here, and the same goes for "OA_CP" below; no rule leads from
// one to the other.
inline constexpr char Key_SPPrizeMoneyEarned[] = "SP_PME";
inline constexpr char Key_SPAchievementPts[] = "SP_ACHIEVEMENTPTS";
inline constexpr char Key_OVERALL_CURRENCYPLAY[] = "OA_CP";
inline constexpr char Key_ACHIEVEMENT_TINKERER[] = "ACHI_TINKER";
inline constexpr char Key_ACHIEVEMENT_DECAL[] = "ACHI_DECAL";
// Shortened to "HOF" in the save, as is the next.
inline constexpr char Key_HALLOFFRAME_TOTAL_UPDATES_COUNT[] = "HOF_UPDATES";
inline constexpr char Key_HALLOFFRAME_TOTAL_DECAL_COUNT[] = "HOF_DECAL";
inline constexpr char Key_Stats_Total_No_Of_Fights[] = "Stats_TotalNoOfFights";
inline constexpr char Key_Stats_Total_No_Of_FightsWon[] = "Stats_TotalNoOfFightsWon";
inline constexpr char Key_Stats_Total_Time_Played_in_Secs_Real[] = "Stats_TotalTimePlayedinSecsReal";
inline constexpr char Key_Stats_Total_GrindCurrency_Earned[] = "Stats_TotalGrindCurrencyEarned";
// The name above with "Cash" behind it. The two amounts are stored apart.
inline constexpr char Key_Stats_Total_GrindCurrency_Earned_Cash[] = "Stats_TotalGrindCurrencyEarnedCash";
inline constexpr char Key_Stats_Total_Robot_Bought[] = "Stats_TotalRobotBought";
inline constexpr char Key_Stats_Best_KnockOut_Time[] = "Stats_BestKnockOutTime";
inline constexpr char Key_Stats_Perfect_KnockOut[] = "Stats_PerfectKnockOut";
inline constexpr char Key_Stats_Total_RipOffs[] = "Stats_TotalRipOffs";
inline constexpr char Key_Stats_Total_Championship_Belts[] = "Stats_TotalChampionshipBelts";
// Lacks the "TotalNoOf" that its neighbours have in the saved text.
inline constexpr char Key_Stats_Total_No_Of_SuccessiveFightsWon[] = "Stats_SuccessiveFightsWon";
inline constexpr char Key_Stats_TotalNoOfFightsWonWithBuff[] = "Stats_FightsWon_Buff";
// A different entry from "mp_fights_won" below: `SetMultiplayerFightsWon` doesn't change this one.
inline constexpr char Key_Stats_Total_No_Of_FightsWonInMP[] = "Stats_TotalNoOfFightsWonInMP";
inline constexpr char Key_Stats_Total_No_Of_FightsPlayedInMP[] = "Stats_TotalNoOfFightsPlayedInMP";
// The three texts share "fshare_" and differ in a short ending, which must stay distinct.
inline constexpr char Key_Stats_Total_No_Of_FBSHARE_RESULTSCREEN[] = "fshare_rs";
inline constexpr char Key_Stats_Total_No_Of_FBSHARE_ENERGYCORE[] = "fshare_ec";
inline constexpr char Key_Stats_Total_No_Of_FBSHARE_ESNAP[] = "fshare_snap";
// Used whole by `MultiplayerFightsWon` and its setter, and saved for the server as a whole number.
inline constexpr char MULTIPLAYER_FIGHTS_WON_KEY[] = "mp_fights_won";
// All texts of the report begin with "Report_" and go on with a small letter, so letter case has
// to be kept here too.
inline constexpr char Key_REPORT_PLAYERROBOTNAME[] = "Report_playerRobotName";
inline constexpr char Key_REPORT_OPPONENTROBOTNAME[] = "Report_opponentRobotName";
inline constexpr char Key_REPORT_PLAYERSUCCESSFULHITS[] = "Report_playerSuccessfulHits";
inline constexpr char Key_REPORT_OPPONENTSUCCESSFULHITS[] = "Report_opponentSuccessfulHits";
inline constexpr char Key_REPORT_PLAYERHITSBLK[] = "Report_playerHitsBlocked";
inline constexpr char Key_REPORT_OPPONENTHITSBLK[] = "Report_opponentHitsBlocked";
inline constexpr char Key_REPORT_PLAYERCOMBOUNLEASHED[] = "Report_playerCombosUnleashed";
inline constexpr char Key_REPORT_OPPONENTCOMBOUNLEASHED[] = "Report_opponentCombosUnleashed";
inline constexpr char Key_REPORT_MATCHTIME[] = "Report_matchTime";
inline constexpr char Key_LastFightPlayedStatsQva[] = "LAST_FIGHT_PLAYED_STATS_QVA";
inline constexpr char Key_LastChampionshipFightPlayStatsQva[] = "LAST_CHAMP_FIGHT_PLAYED_STATS_QVA";

// ---- Modes and events ----

inline constexpr char Key_PvP_CurrentLeagueId[] = "PvP_CurrentLeagueId";
// Written "Pvp", while the league's id above is saved with "PvP". The two beginnings can't be
// produced from one common prefix.
inline constexpr char Key_IsPvp_Reward_Given[] = "Pvp_Reward_Given";
// The last word has a small r in the save.
inline constexpr char Key_LastEventUserRank[] = "Last_Event_User_rank";
inline constexpr char Key_LastEventPopUpShown[] = "Last_Event_PopUp_Shown";
// "Leagues" is plural in the text and singular in the constant.
inline constexpr char Key_NewLeagueStarted[] = "New_Leagues_Started";
inline constexpr char key_IsTagUnlocked[] = "IsTagUnlocked";
// The ladders count from 0 to 3 within the name, with the number in the middle, so it can't simply
// be added at the end.
inline constexpr char key_TagLadder0OppRobotAPS[] = "TagLadder0OppRobotAPS";
inline constexpr char key_TagLadder1OppRobotAPS[] = "TagLadder1OppRobotAPS";
inline constexpr char key_TagLadder2OppRobotAPS[] = "TagLadder2OppRobotAPS";
inline constexpr char key_TagLadder3OppRobotAPS[] = "TagLadder3OppRobotAPS";
inline constexpr char Key_TagFightWon[] = "TagFightWon";
inline constexpr char Key_TagReplayablityUnlocked[] = "TagReplayablityUnlocked";
// This and the four below are independent entries; none of them is changed by writing another.
inline constexpr char Key_TIMEBASED_CHALLENGE_EXPIRED[] = "TimebasedChallengeExpired";
inline constexpr char Key_TIMEBASED_ACTIVE_CHALLENGE_ID[] = "TimebasedActiveChallengeID";
inline constexpr char Key_TIMEBASED_CHALLENGE_START_TIME[] = "TimebasedChallengeStartTime";
inline constexpr char Key_TIMEBASED_CHALLENGE_END_TIME[] = "TimebasedChallengeEndTime";
inline constexpr char Key_TIMEBASED_CHALLENGE_TIMER_ACTIVATED[] = "TimebasedChallengeTimerActivated";
inline constexpr char Key_DailyObjectiveData[] = "DailyObjectiveData";
inline constexpr char key_DailyRewardsMilestonesData[] = "DailyRewardsMilestonesData";
// Contains "Day", which the constant lacks, and the spelling "Continous" of both.
inline constexpr char Key_DAILY_BATTLE_CONTINOUS_COUNT[] = "DailyBattleContinousDayCount";
inline constexpr char Key_DAILY_BATTLE_LAST_PLAYED_TIME[] = "DailyBattleLastPlayedTime";
inline constexpr char Key_CHRISTMAS_CALENDER_EXPIRED[] = "ChristmasCalenderExpired";
inline constexpr char Key_CHRISTMAS_DAY[] = "ChristmasDay";
// The three pushes are told apart by the word in front and not by a number. "RECIEVED" is part of
// each saved name.
inline constexpr char Key_FirstPushRewardRecieved[] = "FIRST_PUSH_REWARD_RECIEVED";
inline constexpr char Key_SecondPushRewardRecieved[] = "SECOND_PUSH_REWARD_RECIEVED";
inline constexpr char Key_ThirdPushRewardRecieved[] = "THIRD_PUSH_REWARD_RECIEVED";

}  // namespace PlayerPrefData
