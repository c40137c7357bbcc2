#include "game/challenges/challenge_fight.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/scenes.h"
#include "game/arena/fight_mode.h"
#include "game/challenges/ch_difficulty.h"
#include "game/challenges/ch_dynamic_aps_pref.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/challenges_qva.h"
#include "game/fight/critical_damage_system.h"
#include "game/menu/main_controller.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

namespace {

/// The one that the player has seen, so that it comes back as it was; else it is drawn now.
APS GetOpponentAPS(const ChFight& fight) {
  const std::string& challenge = ChStaticData::m_CHSelectedChKey;
  const std::optional<APS>& fixed = fight.m_OppoData.m_HardcodedAPS;
  if (fixed && fixed->Rank() != 0) return *fixed;
  if (const auto saved = ChDynamicAPSPref::GetChallengeOppAps(challenge, fight.m_index)) return *saved;
  const APS drawn = ChDifficulty::GenerateOpponentAPS(fight, Globals::playerRobot->MyAPS());
  ChDynamicAPSPref::SaveChallengeOppAps(challenge, fight.m_index, drawn);
  return drawn;
}

/// The same for the element of its parts, if it has such.
eElement GetOpponentElemet(const ChFight& fight) {
  const ChFight::OppoData& data = fight.m_OppoData;
  if (!data.isBuilt || data.m_rpsCondition == eRpsElementCond::NONE || data.m_noOfElemetalPart < 1 ||
      data.m_partCatagory == eRobotCategory::NONE) {
    return eElement::NONE;
  }
  const std::string& challenge = ChStaticData::m_CHSelectedChKey;
  const eElement saved = ChDynamicAPSPref::GetChallengeOppElement(challenge, fight.m_index);
  if (saved != eElement::NONE) return saved;
  const eElement element = Globals::GetConditionalElement(*Globals::playerRobot, data.m_rpsCondition);
  if (element != eElement::NONE) ChDynamicAPSPref::SaveChallengeOppElement(challenge, fight.m_index, element);
  return element;
}

}  // namespace

std::shared_ptr<RobotInfo> ChallengeFight::MakeOpponent(const ChFight& fight, const APS& strength, eElement element) {
  const ChFight::OppoData& data = fight.m_OppoData;
  std::shared_ptr<RobotInfo> robot;
  if (data.isBuilt) {
    robot = Globals::BuildCustomRobot(static_cast<eTier>(data.m_Tier), data.m_Name, data.m_BodyPartsOf, data.m_AnimOf);
    if (element != eElement::NONE) {
      Globals::GenerateElementalParts(*robot->CustomRobotData, element, data.m_noOfElemetalPart, data.m_partCatagory);
    }
  } else {
    robot = std::make_shared<RobotInfo>(Globals::ToLower(data.m_Name));
  }
  robot->SetOverriddenAPS(strength, data.isBuilt ? data.m_Tier : robot->MyTier());
  if (const ChFight::PaintData& paint = fight.m_PaintData; fight.isPainted) {
    Globals::PaintOpponent(*robot, paint.m_TextureType, {paint.m_MainColor, paint.m_IIndColor, paint.m_IIIrdColor});
  }
  return robot;
}

bool ChallengeFight::InitFightInfo() {
  const ChFight* fight = ChStaticData::GetSelectedFt();
  const std::shared_ptr<PlayerRobotInfo> player = UserData::Instance().m_objSelectedRobot;
  if (!fight || !player) return false;
  Globals::playerRobot = player;
  if (!Globals::InstiatePrefight3dRobots && Globals::opponentRobot) return true;
  Globals::opponentRobot = nullptr;
  try {
    Globals::opponentRobot = MakeOpponent(*fight, GetOpponentAPS(*fight), GetOpponentElemet(*fight));
  } catch (const std::exception& error) {
    LogError("The opponent of {} can't be built: {}", fight->m_Key, error.what());
    return false;
  }
  Globals::aiRipOffLevel = fight->m_OppoData.m_RipOffLevel;
  return true;
}

int ChallengeFight::CoinsFor(const std::string& challenge, const ChFight& fight) {
  const int next = ChPrefs::FightIndexNeedToWin(challenge);
  const bool isReplay = next == -1 || fight.m_index < next;
  return isReplay ? fight.m_FtReward / 5 : fight.m_FtReward;
}

// ---- The arena ----

/// The last name of a list is never drawn: where a tier ends with its first arena, all its others are as likely. A list
/// of two is taken in its order.
std::string ChallengeFight::GetArenaName(const std::string& place) {
  const bool isAny = Globals::Equals(place, "Random");
  if (!isAny && !Globals::StartsWith(place, "Tier")) return place;
  std::vector<std::string> arenas;
  constexpr const char* kTable = "challenges/CH_Arena.txt";
  ReadTable(kTable, [&](const TableLine& line) {
    if (!isAny && (!arenas.empty() || !Globals::StartsWith(line.Text(0), place))) return;
    for (size_t i = 1; i < line.Count(); ++i) arenas.push_back(line.Text(i));
  });
  if (arenas.empty()) return place;
  const bool isDrawn = isAny || arenas.size() > 2;
  if (isDrawn && arenas.size() > 1) arenas.pop_back();
  std::erase(arenas, ChStaticData::m_PrvsArenaName);
  if (arenas.empty()) return ChStaticData::m_PrvsArenaName;
  return arenas[isDrawn ? static_cast<size_t>(Random::Range(0, static_cast<int>(arenas.size()))) : 0];
}

// ---- The start ----

void ChallengeFight::StartFightProcedure() {
  UserData& player = UserData::Instance();
  FightAnalysisData& record = FightAnalysisData::Instance();
  record.ResetAnalysisData();
  record.m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed = eGameModes::CHALLENGE;
  ChFight* fight = ChStaticData::GetSelectedFt();
  if (!fight || !player.m_objSelectedRobot || !Globals::opponentRobot) return CallOffFight("it has no robots");

  const int losses = ChDynamicAPSPref::GetChallengeOppRetryCount(ChStaticData::m_CHSelectedChKey, fight->m_index);
  ChDifficulty::MakeFightEasy(*fight, losses);
  Globals::playerRobot = player.m_objSelectedRobot;  // with what was upgraded since the last try
  player.m_objSelectedRobot->m_eRobotAbility = eRobotAbility::None;
  record.m_strPlayerRobotName = Globals::playerRobot->RobotName();
  record.m_strOpponentRobotName = Globals::opponentRobot->RobotName();
  record.m_PlayerBuff = player.CurrentTappableBuff();
  record.m_OpponentBuff = fight->m_Boost;
  CriticalDamageSystem::Instance().ChooseTable(fight->m_CDmgFileName);

  const std::string arena = GetArenaName(fight->m_Arena);
  if (!Scenes::Exists(arena)) return CallOffFight("there is no arena " + arena);
  ChStaticData::m_PrvsArenaName = arena;
  ChStaticData::m_bPlayAnimation = true;
  Globals::LastScreenInfo::m_Contoller = eController::MENU_CONTROLLER;
  RemoveRobotOnShow();
  UpperGame::UploadProgressionData();
  ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_START);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_FIGHT_START2);
  ChangeScene(eLoadingType::LOADING2, arena);
}

void ChallengeFight::RequestForRematch() {
  Component* before = ScreenCalls::Menu().FindScreen("ChallengeFightScreen_UGUI");
  if (before) before->object->Call("ClickedFightButton");
}
