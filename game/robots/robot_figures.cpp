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

constexpr glm::ivec2 kShape{4, 5};  // of stock robots' figures
constexpr float kRoom = 1.1f;       // around them

constexpr const char *kVoriv = "voriv", *kChargedVoriv = "voriv_electric";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Picture>(kUnknown);
  for (const char* name : {kVoriv, kChargedVoriv}) check.WantsAsset<Picture>(Utility::PortraitPath(name));
});

/// The camera of built robots leaves room for the largest. On a card each is as large as the stock robots beside it.
std::shared_ptr<Picture> CutOut(const Picture& photo) {
  glm::ivec2 low{photo.Width(), photo.Height()}, high{0};
  for (int y = 0; y < photo.Height(); ++y) {
    for (int x = 0; x < photo.Width(); ++x) {
      if (photo.At(x, y).a == 0) continue;
      low = glm::min(low, {x, y});
      high = glm::max(high, {x + 1, y + 1});
    }
  }
  const glm::vec2 fit = glm::vec2(glm::max(high - low, 1)) * kRoom / glm::vec2(kShape);
  const glm::ivec2 size = kShape * static_cast<int>(std::max(fit.x, fit.y) + 1);
  const glm::ivec2 corner = (low + high - size) / 2;
  const auto figure = Picture::Make(size.x, size.y);
  for (int y = low.y; y < high.y; ++y) {
    for (int x = low.x; x < high.x; ++x) figure->Set(x - corner.x, y - corner.y, photo.At(x, y));
  }
  return figure;
}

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
  const auto photo = RobotPhotos::Of(robot, eSnapshotType::PORTRAIT);
  return photo ? CutOut(*photo) : FaceOf(robot);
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
