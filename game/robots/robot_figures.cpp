#include "game/robots/robot_figures.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

namespace {

constexpr const char* kUnknown = "byor/robotcards/fs_opponent_card";

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Picture>(kUnknown); });

}  // namespace

std::shared_ptr<Picture> RobotFigures::Of(std::string robotName) {
  std::erase(robotName, ' ');
  return AssetBundles::LoadResource<Picture>("robotscards_ab/robot_bios_cards_medium/" + robotName + "_card_0");
}

std::shared_ptr<Picture> RobotFigures::Of(const RobotInfo& robot) {
  if (!robot.m_bIsCustomRobot || !robot.CustomRobotData) return Of(robot.m_strRobotName);
  return Utility::GetRobotSnapshot(robot.CustomRobotData->m_custom_robot_slot, eSnapshotType::PORTRAIT);
}

std::shared_ptr<Picture> RobotFigures::OfOpponent(const RobotInfo& robot) {
  if (FightAnalysisData::Instance().m_eFightModePlayed != eGameModes::TOURNAMENT) return OfUnknown();
  std::string name = Globals::ToLower(Globals::GivenNameOf(robot));
  if (Globals::Contains(name, "voriv")) name = "voriv";  // in all his shapes
  const auto picture = Of(std::move(name));
  return picture ? picture : OfUnknown();
}

std::shared_ptr<Picture> RobotFigures::OfUnknown() { return LoadAsset<Picture>(kUnknown); }
