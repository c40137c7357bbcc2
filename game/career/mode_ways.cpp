#include "game/career/mode_ways.h"

#include "engine/scene/scenes.h"
#include "game/career/screens/tag_mode_unlock_popup_ugui.h"
#include "game/career/tournament.h"
#include "game/career/upper_career.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"

using enum eGameModes;
using namespace Globals;

namespace {

void SendModeEvent(const char* mode) {
  if (gQVAEnable) SendQVA("Mode_Selection", mode);
}

/// What the next fights belong to, and where the player is when he comes back from them.
void BeginMode(eGameModes mode, eController controller, const char* screen) {
  FightAnalysisData::Instance().m_eFightModePlayed = mode;
  isTagMode = mode == TAG_MODE;
  LastScreenInfo::m_CurrentScreen = screen;
  LastScreenInfo::m_Contoller = controller;
}

void EnterTeams() {
  RemoveRobotOnShow();
  SendModeEvent("Tag");
  BeginMode(TAG_MODE, eController::TAG_CONTROLLER, "TagLadderSelectionScreen");
  NextLeveltoLoad = "TagTeamScene";
  eCurrLoadingType = eLoadingType::LOADING6;
  GameController::Instance().Show(eGameControllers::TagController, ScreenNames::NONE);
}

void EnterLeagues() {
  IsPvPBtnClicked = true;
  if (!IsUserLoggedIn) return UpperCareer::LogInForLeagues();
  MainController::m_objCustomRobot = nullptr;
  BeginMode(PVP, eController::PVP_CONTROLLER, ScreenNames::NONE);
  FightAnalysisData::Instance().m_CriticalDamageFileName = "no";
  SendModeEvent("PVP");
  ChangeScene(eLoadingType::LOADING11, "PVPScene");
}

struct Way {
  eGameModes mode;
  bool isOnline;
  eModeUnlockType lock;
  void (*enter)();
};
constexpr Way kWays[] = {{TAG_MODE, false, eModeUnlockType::TAG_LOCK, &EnterTeams},
                         {PVP, true, eModeUnlockType::PVP_LOCK, &EnterLeagues},
                         {LIVE_EVENTS, true, eModeUnlockType::LIVEEVENT_LOCK, [] {
                            SendModeEvent("LiveEvents");
                            ModeWays::EnterLiveEvents();
                          }}};

}  // namespace

bool ModeWays::IsOpen(eGameModes mode) {
  const auto hasComeTo = [](int tier, int fight) { return Tournament::Instance().HasPlayerDefeatedIt(tier, fight); };
  if (mode == TAG_MODE) return IsTagModeUnlocked > 0 || hasComeTo(TAG_UNLOCK_TIER, TAG_UNLOCK_FIGHT);
  return mode == PVP ? hasComeTo(1, 0) : hasComeTo(LE_UNLOCK_TIER, LE_UNLOCK_FIGHT_NO);
}

bool ModeWays::IsThere(eGameModes mode) {
  if (mode == PVP) return Scenes::Exists("PVPScene");
  return GameController::Instance().GetController(mode == TAG_MODE ? eGameControllers::TagController
                                                                   : eGameControllers::LiveEventsController);
}

void ModeWays::EnterLiveEvents() {
  RemoveRobotOnShow();
  BeginMode(LIVE_EVENTS, eController::LIVE_ENVENT_CONTROLLER, "EventSelectionScreen");
  FightAnalysisData::Instance().m_CriticalDamageFileName = "no";
  GameController::Instance().Show(eGameControllers::LiveEventsController, ScreenNames::NONE);
}

void ModeWays::Enter(eGameModes mode) {
  const auto way = std::ranges::find(kWays, mode, &Way::mode);
  if (way->isOnline && !InternetCheker::bInternetAvailable()) {
    ScreenCalls::Tell("warning_title", "no_internet_msg");
  } else if (!IsOpen(mode)) {
    TagModeUnlockPopup_UGUI::Open(way->lock);
  } else if (IsThere(mode)) {
    way->enter();
  }
}
