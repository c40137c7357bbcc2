// What the menu's controller does with the player's robots.
#include "engine/ui/image.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/menu/robot_on_show.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_parts.h"
#include "game/robots/robot_photos.h"
#include "game/robots/temp_robot_data.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"

using namespace Globals;

// ---- Upgrades and gifts ----

void MainController::UpdateUpgradeTimers() {
  PlayerRobotInfo::FinishDeliveries();
  ShowNewAchievements(eAchievementCause::PART_DELIVERED);  // also for what came after a fight of another mode
  if (const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot) {
    robot->UpdateAps();
    UserDataScreenObject()->UpdateUserDataRank();
  }
}

void MainController::CallBackFirstDealPurchessSucess() {
  CustomPlayerPref::SetInt(PlayerPrefData::Key_PromationalDealLaunch, 2, true);
  ShowOfferInApp = 2;
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (!robots.IsRobotOwned("vantor")) {
    robots.AddRobotInOwnedList("vantor", eLeague::BRONZE);
    UpdateXp(UserLevel::eXPCategory::BUY_ROBOT);
  }
  GiveStarterPackAmounts();
  PopupHost::UpdateUserData();
}

// ---- Built robots ----

SavedValue<BYOR_TUORIAL_STATES> MainController::eBYORTutorialState(PlayerPrefData::Key_BYOR_Tutorial_State);

void MainController::SaveBYOR() {
  if (SoundManager* sounds = GameController::Instance().SoundManagerHandle()) {
    sounds->PlaySound(SoundEffect::BYOR_Robot_created);
  }
  const std::shared_ptr<PlayerRobotInfo> selected = UserData::Instance().m_objSelectedRobot;
  if (!m_objCustomRobotData && selected) m_objCustomRobotData = selected->CustomRobotData;
  if (!m_objCustomRobotData) {
    LogWarning("there is no built robot to save");
    return;
  }
  if (m_objCustomRobot) m_objCustomRobot->DestroyRobot();
  m_objCustomRobot = std::make_shared<CustomRobot>(m_objCustomRobotData, BYORCubemapName);
  m_objCustomRobot->PlayMenuStanceAnimation();
  CustomRobotHandler::Instance().SaveCustomRobot(m_objCustomRobotData);
  SaveVOSound(m_objCustomRobotData->m_custom_robot_slot);
  In<&MainController::TakePhoto>(0.25);
  SaveBYORData(false);
  UserData::Instance().SetPlayerRobotName(m_objCustomRobotData->CustomRobotName());
  UpdateUserDataOnScreen();
}

/// For lists of robots: a small picture and a large one. Then it moves again.
void MainController::TakePhoto() {
  if (!m_objCustomRobotData) return;
  if (Object* robot = m_objCustomRobot ? m_objCustomRobot->GetRobotTransform() : nullptr) {
    RobotPhotos::Take(*robot, m_objCustomRobotData->m_custom_robot_slot);
    m_objCustomRobot->PlayDefaultAnimation();
  }
}

void MainController::SaveBYORData(bool bDestroy) {
  if (m_objCustomRobotData && bIsEditRobot)
    TempRobotData::Instance().PutOn(m_objCustomRobotData, m_objCustomRobot.get());
  SaveBYORUnsavedData(bDestroy);
}

void MainController::SaveBYORUnsavedData(bool bDestroy) {
  if (bDestroy) RemoveRobotOnShow();
  OwnedParts::Instance().SaveAllTiersDataToPrefs();
  OwnedAnims::Instance().SaveAnimDataToPrefs();
}

void MainController::UpdateTotalHPS() {
  if (!m_objCustomRobotData) return;
  APS total;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const std::string& robot = m_objCustomRobotData->m_custom_robot_part_info[i];
    const RobotPartsData* part =
        RobotParts::Instance().GetPartInfo(robot, static_cast<int>(m_eSelectedTier), static_cast<eBodyPartType>(i));
    if (part) total = total + part->m_hps;
  }
  m_objCustomRobotData->m_custom_robot_HPS = total;
}

void MainController::SetPromotionalOfferBiosCard(Image& card, int DecalValue) {
  const std::string name = fmt::format("{}_card_{}", card.object->Name(), DecalValue);
  if (const auto picture = AssetBundles::LoadResource<Picture>("robotscards_ab/robot_bios_cards_medium/" + name)) {
    card.SetPicture(picture);
  }
}

std::string MainController::GetMessageForUnlockedCondition(const std::string& aUnlockCond) {
  const std::vector<std::string> words = Split(aUnlockCond, '_');
  const auto text = [](const char* key) { return BaseScreen::GetValueText(key); };
  if (words[0] == "RO" && words.size() > 1) return text("unlocked_after_text") + " " + ToUpper(words[1]);
  const bool isTournament = words[0] == "TM";
  if ((!isTournament && words[0] != "TA") || words.size() < 3 || words[2].empty()) return "";
  return fmt::format("{} {} {} {}", text("unlocked_at_text"), text(isTournament ? "tournament_text" : "earn_mode_text"),
                     text("fight_text"), ConvertToInt(words[2].substr(1)) + 1);
}
