#include "game/gallery/character_customization.h"

#include "engine/animation/clip_player.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/label.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/robot_clips.h"
#include "game/robots/robot_info.h"
#include "game/state/table_lines.h"

namespace {

const RegisterComponent<CharacterCustomization> s_class;

constexpr const char* kTable = "game_modes/customrobot.txt";
constexpr std::array kPoses = {"proud", "ready", "readyright"};

template <NamedEnum E>
E After(E choice) {
  const auto& all = NamesOf(choice).All();
  const size_t place = std::ranges::find(all, NameOf(choice), &std::pair<std::string, int>::first) - all.begin();
  return static_cast<E>(all[(place + 1) % all.size()].second);
}

}  // namespace

void CharacterCustomization::Start() {
  for (Button* button : object->GetAllBelow<Button>()) button->clicked.Add(this, &CharacterCustomization::Choose);
  for (const Ref<Slider> slider : {m_red.Get(), m_green.Get(), m_blue.Get()}) {
    slider->changed.Add(this, &CharacterCustomization::MixColor);
  }
  ReadTable(kTable, [this](const TableLine& line) { robotKeys.push_back(line.Text(0)); });
  GenerateRandomRobot(robotKeys.at(m_robotIndex));
}

void CharacterCustomization::Choose(Control& button) {
  const std::string& what = button.object->Name();
  if (what == "nextRobot") {
    m_robotIndex = (m_robotIndex + 1) % robotKeys.size();
    return GenerateRandomRobot(robotKeys[m_robotIndex]);
  }
  if (what == "nextPaint") m_paint = (m_paint + 1) % m_paints.size();
  Paint& paint = m_paints[m_paint];
  if (what == "nextPack") paint.pack = After(paint.pack);
  if (what == "nextIndex") paint.index = paint.index % 3 + 1;
  if (paint.pack != COLOR_PACK_ID::DEFAULT_COLOR) {
    paint.color = RobotColorPackInfo::GetColorValue(paint.pack, paint.index);
  }
  if (what == "nextFinish") m_finish = After(m_finish);
  if (m_finish == eTextureType::MAX) m_finish = After(m_finish);
  if (what == "nextPose") m_poseIndex = (m_poseIndex + 1) % kPoses.size();
  RefreshShaders();
  RefreshAnimation();
}

void CharacterCustomization::MixColor(Control& /*slider*/) {
  m_paints[m_paint] = {.color = {m_red->Value(), m_green->Value(), m_blue->Value(), 1}};
  RefreshShaders();
}

void CharacterCustomization::GenerateRandomRobot(const std::string& robotKey) {
  m_robot = Globals::BuildCustomRobot(robotKey);
  if (!m_robot) return;
  if (m_model) m_model->DestroyNow();
  m_model = CustomRobot(m_robot->CustomRobotData, "byor_arena", {.doNotPaint = true}).GetRobotTransform();
  RobotColorPackInfo& colors = m_robot->m_objRobotColorPackInfo;
  for (size_t i = 0; i < m_paints.size(); ++i) {
    const SelectedColorInfo& own = colors.GetSelectedColorProperties(static_cast<eRobotBodyColorOptions>(i));
    m_paints[i] = {own.m_objColorPackId, own.m_objColorIndex,
                   RobotColorPackInfo::GetColorValue(own.m_objColorPackId, own.m_objColorIndex)};
  }
  m_finish = colors.SelectedTexture();
  m_robotName->SetText(robotKey + " " + m_robot->CustomRobotData->m_custom_robot_display_name);
  RefreshShaders();
  RefreshAnimation();
}

void CharacterCustomization::RefreshShaders() {
  RobotPaint surface(eRobotPaintKind::BUILT_FIGHTER);
  surface.UpdateMeshRenderers(*m_model);
  surface.SetTextureType(m_finish);
  for (size_t i = 0; i < m_paints.size(); ++i) {
    surface.SetPaintcolor(static_cast<eRobotBodyColorOptions>(i), m_paints[i].color);
  }
  const Paint& chosen = m_paints[m_paint];
  const bool isFree = chosen.pack == COLOR_PACK_ID::DEFAULT_COLOR;
  m_paintName->SetText(NameOf(static_cast<eRobotBodyColorOptions>(m_paint)));
  m_packName->SetText(isFree ? "Custom" : fmt::format("{}-{}", NameOf(chosen.pack), chosen.index));
  m_red->SetValueSilently(chosen.color.r);
  m_green->SetValueSilently(chosen.color.g);
  m_blue->SetValueSilently(chosen.color.b);
  m_finishName->SetText(NameOf(m_finish));
}

void CharacterCustomization::RefreshAnimation() {
  auto* player = &m_model->Need<ClipPlayer>();
  if (RobotClips::Add(*player, "robots/animation/gallery/robot@", kPoses[m_poseIndex]))
    player->Play(kPoses[m_poseIndex]);
}
