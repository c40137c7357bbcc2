#include "game/gallery/lone_start.h"

#include <random>

#include "engine/app/platform.h"
#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/loading/sdk_intialisation.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/pvp/pvp_data.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"

static const RegisterComponent<LoneStart> s_class;

/// Besides the arenas.
constexpr std::string_view kScenes[] = {
    "Video_Logo", "Menu3Dscene", "InappScene", "LiveEventsScene", "PVPScene", "ProfileScene", "panaromic_center_dream"};

void LoneStart::RunFor(const std::string& scene) {
  const std::string arena = scene.substr(0, scene.find("_victory"));
  const bool isKnown = std::ranges::count(kScenes, scene) || std::ranges::count(Globals::arenaNames, arena);
  const bool isArena = ContentFiles::Find("arenas/" + arena, {".xml"}).has_value();
  if (isKnown || isArena) Run();
  if (isArena && !isKnown) LogError("the arena {} is missing in Globals::arenaNames", arena);
  // For the account that the leagues need. Who has one keeps it. Names are taken once, so --seed must not repeat them.
  if (scene == "PVPScene") PvPData::Instance().userName = fmt::format("Rookie{}", std::random_device()() % 1'000'000);
  // Before that, no store gives what was bought. No login brings another save here.
  if (scene == "InappScene" || scene == "PVPScene") UpperMenu::OnMenuOpened();
}

void LoneStart::Run() {
  if (PluginsManager::hasInitilized) return;
  QVPluginsManager::Initialize();
  GameBalancingPlugin::Initialize(
      Platform::Language(), true, [] { PricingPlugin::Instance()->RefreshPricingItems([] {}, 10); }, true);
  CustomPlayerPref::LoadAllGameData();
  SDKIntialisation::CheckForLDDevices();
  CRobotsInfo::Instance().LoadNow();
  if (!UserData::Instance().m_objSelectedRobot) {
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
    UserData::Instance().SetPlayerRobotName("vantor");
  }
  CalendarEventManager::Instance().Initialize();
  ZozaEventManager::Instance().Initialize();
}
