#include "game/gallery/character_customization.h"

#include "engine/animation/clip_player.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/robot_clips.h"
#include "game/robots/robot_info.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<CharacterCustomization> s_class;

constexpr const char* kTable = "game_modes/customrobot.txt";
constexpr std::array kPoses = {"proud", "ready", "readyright"};

template <NamedEnum E>
E After(E choice, E last) {
  return choice >= last ? static_cast<E>(0) : static_cast<E>(static_cast<int>(choice) + 1);
}

}  // namespace

void CharacterCustomization::Start() {
  for (Button* button : object->GetAllBelow<Button>()) button->clicked.Add(this, &CharacterCustomization::Choose);
  ReadTable(kTable, Utility::GetFileData(kTable).value_or(""),
            [this](const TableLine& line) { robotKeys.push_back(line.Text(0)); });
  GenerateRandomRobot(robotKeys.at(m_robotIndex));
}

void CharacterCustomization::Choose(Control& button) {
  const std::string& what = button.object->Name();
  RobotColorPackInfo& paint = m_robot->m_objRobotColorPackInfo;
  if (what == "nextRobot") {
    m_robotIndex = (m_robotIndex + 1) % robotKeys.size();
    return GenerateRandomRobot(robotKeys[m_robotIndex]);
  }
  if (what == "nextColors") {
    const COLOR_PACK_ID pack =
        After(paint.GetMainColorProperties().m_objColorPackId, COLOR_PACK_ID::PREMIUM_COLOR_PACK_22);
    for (int i = 0; i < 3; ++i) {
      const auto option = static_cast<eRobotBodyColorOptions>(i);
      paint.GetSelectedColorProperties(option) = {option, pack, i + 1};
    }
  }
  if (what == "nextFinish") paint.SetSelectedTexture(After(paint.SelectedTexture(), eTextureType::NO_PAINT));
  if (what == "nextPose") m_poseIndex = (m_poseIndex + 1) % kPoses.size();
  RefreshShaders();
  RefreshAnimation();
}

void CharacterCustomization::GenerateRandomRobot(const std::string& robotKey) {
  m_robot = Globals::BuildCustomRobot(robotKey);
  if (!m_robot) return;
  if (m_model) m_model->DestroyNow();
  m_model = CustomRobot(m_robot->CustomRobotData, "byor_arena", {.doNotPaint = true}).GetRobotTransform();
  m_robotName->SetText(robotKey + " " + m_robot->CustomRobotData->m_custom_robot_display_name);
  RefreshShaders();
  RefreshAnimation();
}

void CharacterCustomization::RefreshShaders() {
  RobotColorPackInfo& colors = m_robot->m_objRobotColorPackInfo;
  RobotPaint paint(eRobotPaintKind::BUILT_FIGHTER);
  paint.UpdateMeshRenderers(*m_model);
  paint.Apply(colors);
  m_colorName->SetText(NameOf(colors.GetMainColorProperties().m_objColorPackId));
  m_finishName->SetText(NameOf(colors.SelectedTexture()));
}

void CharacterCustomization::RefreshAnimation() {
  auto* player = &m_model->Need<ClipPlayer>();
  if (RobotClips::Add(*player, "robots/animation/gallery/robot@", kPoses[m_poseIndex]))
    player->Play(kPoses[m_poseIndex]);
}
