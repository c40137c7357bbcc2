#pragma once
#include <string>

#include "engine/core/enum_names.h"

class CalendarEvent;

NAMED_ENUM(CalendarEventQVAEvents, USER_LOGGED_IN = 1100, FTUE_STEP_1, FTUE_STEP_2, OBJECTIVE_COMPLETE, REWARD_CLAIMED,
           UNLOCKED_OBJECTIVE)

/// Tells analytics how the player goes through a calendar event. Days count from 1.
namespace CalendarEventQVA {

/// Once for each start of the game, when an event runs.
void SendUserLogInQVA(const CalendarEvent& event);
/// He has taken a step of the tutorial.
void SendFTUEQVA(const CalendarEvent& event, CalendarEventQVAEvents step);
void SendObjectiveAchievedQVA(const CalendarEvent& event, int day);
void SendRewardClaimedQVA(const CalendarEvent& event, int day);
/// Opened early, by "Watch_Ads", "Silver" (coins) or "Gold" (cash), which is paid already.
void SendObjectiveUnlockedQVA(const CalendarEvent& event, int day, const std::string& unlockedBy);

}  // namespace CalendarEventQVA
