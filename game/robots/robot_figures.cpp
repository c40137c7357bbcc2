#include "game/robots/robot_figures.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_photos.h"
#include "game/robots/robot_rules.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

namespace {

constexpr const char* kUnknown = "byor/robotcards/fs_opponent_card";

constexpr const char *kVoriv = "voriv", *kChargedVoriv = "voriv_electric";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Picture>(kUnknown);
  for (const char* name : {kVoriv, kChargedVoriv}) check.WantsAsset<Picture>(Utility::PortraitPath(name));
});

/// Voriv copies whoever fights him, and has pictures of his own in both of his elements.
std::optional<std::string> FindVoriv(const RobotInfo& robot) {
  if (!Globals::Contains(Globals::ToLower(Globals::GivenNameOf(robot)), kVoriv)) return {};
  return Globals::ElementOf(robot) == eElement::ELECTRIC ? kChargedVoriv : kVoriv;
}

}  // namespace

std::shared_ptr<Picture> RobotFigures::Of(std::string robotName) {
  std::erase(robotName, ' ');
  return AssetBundles::LoadResource<Picture>("robotscards_ab/robot_bios_cards_medium/" + robotName + "_card_0");
}

std::shared_ptr<Picture> RobotFigures::Of(const RobotInfo& robot) {
  if (!robot.CustomRobotData) return Of(robot.m_strRobotName);
  return RobotPhotos::Of(robot.CustomRobotData->m_custom_robot_slot, eSnapshotType::PORTRAIT, FaceOf(robot));
}

std::shared_ptr<Picture> RobotFigures::OfOpponent(const RobotInfo& robot) {
  if (FightAnalysisData::Instance().m_eFightModePlayed != eGameModes::TOURNAMENT) return OfUnknown();
  const auto picture = Of(FindVoriv(robot).value_or(Globals::ToLower(Globals::GivenNameOf(robot))));
  return picture ? picture : OfUnknown();
}

std::shared_ptr<Picture> RobotFigures::OfUnknown() { return LoadAsset<Picture>(kUnknown); }

std::shared_ptr<Picture> RobotFigures::FaceOf(const RobotInfo& robot) {
  return Utility::GetRobotPortrait(FindVoriv(robot).value_or(Globals::OwnerOfHead(robot)));
}
