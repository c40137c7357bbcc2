#include "game/robots/robot_photos.h"

#include "engine/animation/clip_player.h"
#include "engine/core/layers.h"
#include "engine/core/object.h"
#include "engine/render/lamp.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "game/effects/showroom/transform_part.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/take_snap_shot.h"
#include "game/robots/robot_color_pack_info.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"

namespace {

using enum eRobotBodyColorOptions;

// ---- Taking them ----

/// Robots differ in height.
void AimAtHead(Object& camera, const Object& model) {
  const Object* head = model.FindDescendant("Head");
  if (head) camera.SetPosition({camera.Position().x, head->Position().y, camera.Position().z});
}

std::string KeyOfLook(int slot) { return "LookOnPhoto_" + std::to_string(slot); }

/// All that a photo shows: paint, and the parts with their leagues and elements.
std::string LookOf(const CustomRobotData& robot) {
  RobotColorPackInfo paint(robot.CustomRobotName());
  paint.ReadDataFromPrefs();
  std::string look(NameOf(paint.SelectedTexture()));
  for (const auto place : {MAIN_COLOR, SECOND_COLOR, THIRD_COLOR}) {
    const SelectedColorInfo& color = paint.GetSelectedColorProperties(place);
    look += fmt::format(",{} {}", NameOf(color.m_objColorPackId), color.m_objColorIndex);
  }
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    look +=
        fmt::format(",{} {} {}", robot.m_custom_robot_part_info[part], NameOf(robot.m_custom_robot_part_league[part]),
                    NameOf(robot.m_custom_robot_part_element[part]));
  }
  return look;
}

/// Whether those of that robot are missing or show something else.
bool IsDue(int slot) {
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  if (!robot || !robot->IsRobotCreationComplete()) return false;
  return !RobotPhotos::AreThere(slot) || CustomPlayerPref::GetString(KeyOfLook(slot)) != LookOf(*robot);
}

void Photograph(int slot) {
  CustomRobot model(CustomRobotHandler::Instance().GetCustomRobotInfo(slot), Globals::BYORCubemapName,
                    {.enableParticle = false});
  if (!model.GetRobotTransform()) return;
  model.GetRobotTransform()->SetPosition({0, 0, -100});  // out of the shadow of who stands in the ring
  model.PlayMenuStanceAnimation();
  model.GetRobotTransform()->Need<ClipPlayer>().Sample();
  RobotPhotos::Take(*model.GetRobotTransform(), slot);
  model.DestroyRobot();
}

/// Has the cameras and lamps, and photographs one robot after the other.
class PhotoStudio final : public Component {
 public:
  /// Before a fight another stage has lamps, which come before all others.
  void Created() override {
    for (Lamp* lamp : object->GetAllBelow<Lamp>(true)) lamp->rank -= 100;
  }
  void Add(int slot) {
    if (!std::ranges::count(m_slots, slot)) m_slots.push_back(slot);
  }
  void Update() override {
    if (m_slots.empty() || --m_framesToNext > 0) return;
    const int slot = m_slots.front();
    m_slots.erase(m_slots.begin());
    if (IsDue(slot)) Photograph(slot);
    m_framesToNext = kFramesBetween;
  }

  Child<Object> lamps{this, "Photo Lights"};

 private:
  static constexpr int kFramesBetween = 6;  // for whoever scrolls or taps meanwhile

  std::vector<int> m_slots;
  int m_framesToNext = 0;
};
const RegisterComponent<PhotoStudio> s_studio;

// ---- Showing them ----

constexpr glm::ivec2 kShape{4, 5};  // of stock robots' figures
constexpr float kRoom = 1.1f;       // around them

/// The camera leaves room for the largest. On a card each is as large as the stock robots beside it.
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

/// Null when there is none.
std::shared_ptr<Picture> Read(int slot, eSnapshotType type) {
  if (!Utility::IsRobotSnapshotExists(slot, type)) return nullptr;
  const auto photo = Utility::GetRobotSnapshot(slot, type);
  return type == eSnapshotType::PORTRAIT ? CutOut(*photo) : photo;
}

/// Handed out before its photo was taken.
struct Waiting {
  int slot;
  eSnapshotType type;
  std::weak_ptr<Picture> picture;
};
std::vector<Waiting> s_waiting;

void ShowNewPhotos(int slot) {
  for (const Waiting& each : s_waiting) {
    const auto shown = each.slot == slot ? each.picture.lock() : nullptr;
    const auto photo = shown ? Read(slot, each.type) : nullptr;
    if (photo) shown->CopyFrom(*photo);
  }
  std::erase_if(s_waiting, [slot](const Waiting& each) { return each.slot == slot || each.picture.expired(); });
}

}  // namespace

std::shared_ptr<Picture> RobotPhotos::Of(int slot, eSnapshotType type, const std::shared_ptr<Picture>& untilThen) {
  const auto photo = Read(slot, type);
  const auto& shown = photo ? photo : untilThen;
  if (!Renew(slot)) return shown;
  auto own = Picture::Make(1, 1);  // others may show the same
  own->CopyFrom(*shown);
  s_waiting.push_back({slot, type, own});
  return own;
}

bool RobotPhotos::AreThere(int slot) {
  return Utility::IsRobotSnapshotExists(slot, eSnapshotType::ICON) &&
         Utility::IsRobotSnapshotExists(slot, eSnapshotType::PORTRAIT);
}

bool RobotPhotos::Renew(int slot) {
  auto* studio = Screen::HasDevice() ? FindComponent<PhotoStudio>() : nullptr;
  if (!studio || !IsDue(slot)) return false;
  studio->Add(slot);
  return true;
}

void RobotPhotos::Take(Object& model, int slot) {
  for (TransformPart* part : model.GetAllBelow<TransformPart>()) part->Finish();  // ice would be half grown
  auto* studio = FindComponent<PhotoStudio>();
  if (!studio) return;
  studio->object->SetPosition(model.Position());
  studio->lamps->SetActive(true);
  const int layer = model.Layer();
  model.SetLayerOfTree(Layers::Of("ROBOT"));  // the cameras see nothing else
  if (auto* camera = FindComponent<TakeIconSnapShot>()) {
    AimAtHead(*camera->object, model);
    camera->TakeSnap(slot);
  }
  if (auto* camera = FindComponent<TakeSnapShot>()) camera->TakeSnap(slot);
  model.SetLayerOfTree(layer);
  studio->lamps->SetActive(false);
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
  if (robot) CustomPlayerPref::SetString(KeyOfLook(slot), LookOf(*robot), false);
  ShowNewPhotos(slot);
}
