#include "game/garage/home/ugui_owned_robot_container.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/garage/garage_calls.h"
#include "game/garage/home/owned_robot_screen_ugui.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robot_photos.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"

namespace {

const RegisterComponent<Ugui_OwnedRobotContainer> s_class;
const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(Ugui_OwnedRobotContainer::kLayout);
});

constexpr std::string_view kBuilt = "customrobot_";
/// After the robot has been photographed.
constexpr double kSecondsToPhoto = 0.3;

/// Nothing for stock robots.
std::optional<int> SlotOf(const std::string& entry) {
  if (!entry.starts_with(kBuilt)) return {};
  return Globals::ConvertToInt(entry.substr(kBuilt.size()));
}

void SendEquipped(const char* event, const std::string& robot) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      event, fmt::format("Robot_Equipped;{};{};;;;;;;;Sink", UpgradeEvents::Progress(), robot));
}

}  // namespace

std::string Ugui_OwnedRobotContainer::EntryOfSlot(int slot) { return std::string(kBuilt) + std::to_string(slot); }

void Ugui_OwnedRobotContainer::Created() {
  ContainerBtn->clicked.Add([this](Control&) { OnContainerBtnClicked(); });
  RefreshBtn->clicked.Add([this](Control&) { SelectionImg->IsOn() ? Photograph() : OnContainerBtnClicked(); });
}

void Ugui_OwnedRobotContainer::Start() { SelectionImg->GroupWithChildrenOf(object->Parent()); }

void Ugui_OwnedRobotContainer::EnableOwnedRobotContainer(const std::string& rName) {
  robotName = rName;
  EmptyContainer->SetActive(rName.empty());
  ContainerBtn->object->SetActive(!rName.empty());
  RefreshBtn->object->SetActive(false);
  if (rName.empty()) return;
  SelectionImg->SetOn(IsEquipped());
  if (const std::optional<int> slot = SlotOf(rName)) {
    UpdateRobotIcon();
    // He may come from the paint shop, whose photo with flames and the like is yet to be taken.
    if (SelectionImg->IsOn()) In<&Ugui_OwnedRobotContainer::UpdateRobotIcon>(kSecondsToPhoto);
    return;
  }
  Robot_Icon->SetPicture(AssetBundles::LoadResource<Picture>("byor/legend_icons/" + rName + "_thumbnail"));
}

bool Ugui_OwnedRobotContainer::IsEquipped() const {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return false;
  const std::optional<int> slot = SlotOf(robotName);
  if (!slot) return !robot->m_bIsCustomRobot && robot->m_strRobotName == robotName;
  return robot->CustomRobotData && robot->CustomRobotData->m_custom_robot_slot == *slot;
}

void Ugui_OwnedRobotContainer::UpdateRobotIcon() {
  const std::optional<int> slot = SlotOf(robotName);
  if (!slot) return;
  const bool isPhotoDue = RobotPhotos::Renew(*slot);
  if (isPhotoDue) {
    const std::string name = CustomRobotHandler::Instance().GetCustomRobotInfo(*slot)->CustomRobotName();
    Robot_Icon->SetPicture(RobotPhotos::Of(*slot, eSnapshotType::ICON, RobotFigures::FaceOf(PlayerRobotInfo(name))));
  } else {
    Robot_Icon->SetPicture(Utility::GetRobotSnapshot(*slot, eSnapshotType::ICON));
  }
  RefreshBtn->object->SetActive(!isPhotoDue && !RobotPhotos::AreThere(*slot));
}

void Ugui_OwnedRobotContainer::OnContainerBtnClicked() {
  if (SelectionImg->IsOn()) return;
  ScreenCalls::PlayTap();
  if (const std::optional<int> slot = SlotOf(robotName)) {
    const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Instance().GetCustomRobotInfo(*slot);
    if (!robot) return ScreenCalls::Tell("", "Robot_incomplete");  // its record can't be read
    EquipBuiltRobot(*robot);
  } else {
    EquipStockRobot();
  }
  if (auto* garage = ScreenCalls::Menu().Screen<OwnedRobotScreen_UGUI>()) garage->UpdateRobotInfo();
  SelectionImg->SetOn(true);
}

void Ugui_OwnedRobotContainer::EquipBuiltRobot(const CustomRobotData& robot) {
  GarageCalls::SelectRobot(robot.CustomRobotName());
  if (!RobotPhotos::AreThere(robot.m_custom_robot_slot)) Photograph();
  SendEquipped("Custom_Robot", "Custom_" + std::to_string(robot.m_custom_robot_slot));
}

void Ugui_OwnedRobotContainer::EquipStockRobot() {
  GarageCalls::SelectRobot(robotName);
  SendEquipped("Legend", robotName);
}

/// Saving the robot in the ring photographs it.
void Ugui_OwnedRobotContainer::Photograph() {
  ScreenCalls::Menu().SaveBYOR();
  In<&Ugui_OwnedRobotContainer::UpdateRobotIcon>(kSecondsToPhoto);
}
