#include "game/garage/upgrade/full_upgrade_popups.h"

#include "engine/ui/image.h"
#include "game/assets/asset_bundles.h"
#include "game/career/tournament.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/abilities/ability_text.h"
#include "game/robots/abilities/custom_robot_ability_values.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

using namespace ScreenCalls;

const RegisterComponent<FullUpgradeByorPopup> s_bonus;
const RegisterComponent<FullUpgradeAchievedByorPopup> s_achieved;
const RegisterComponent<FullUpgradeAchievedLegendPopup> s_achievedLegend;
const RegisterComponent<FullUpgradeLegendPopup> s_legend;

struct Bonus {
  const char* name;
  eRobotAbility ability;
  const CustomRobotAbilityValues::ByLeague CustomRobotAbilityValues::*values;
};
constexpr Bonus kBonuses[] = {
    {"increased_hp", eRobotAbility::Custom_Increased_HP, &CustomRobotAbilityValues::m_IncreasedHP},
    {"increased_damage", eRobotAbility::Custom_Increased_Damage, &CustomRobotAbilityValues::m_IncreasedDamage},
    {"increased_sp_damage", eRobotAbility::Custom_Increased_SP_Damage, &CustomRobotAbilityValues::m_IncreasedSPDamage}};

std::string Star(int rank) { return Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(rank); }

}  // namespace

// ---- The choice before a fight ----

void FullUpgradeByorPopup::Start() {
  for (const Bonus& bonus : kBonuses) {
    object->Need<RadioButton>(std::string(bonus.name) + "_toggle_button").changed.Add([this](Control& button) {
      if (button.IsOn()) fight_button->SetInteractable(true);
    });
  }
  fight_button->clicked.Add([this](Control&) { OnFightButtonClicked(); });
  HideScreen();
}

void FullUpgradeByorPopup::ShowScreen(int, int) {
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
}

void FullUpgradeByorPopup::UpdateScreen() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  const auto league = static_cast<size_t>(robot ? robot->m_UpgradeBonusLeague : eLeague::NONE);
  for (const auto& [name, ability, values] : kBonuses) {
    auto& button = object->Need<RadioButton>(std::string(name) + "_toggle_button");
    button.SetOnSilently(false);
    const auto& byLeague = CustomRobotAbilityValues::Instance().*values;
    const int percent = league < byLeague.size() ? CustomRobotAbilityValues::Percent(byLeague[league]) : 0;
    button.SetText(
        BaseScreen::GetValueText(fmt::format("full_upgrade_byor_{}_msg_text", name), std::to_string(percent)));
  }
  fight_button->SetInteractable(false);
}

/// The screen beneath knows what the fight costs and where it is.
void FullUpgradeByorPopup::OnFightButtonClicked() {
  for (const Bonus& bonus : kBonuses) {
    if (!object->Need<RadioButton>(std::string(bonus.name) + "_toggle_button").IsOn()) continue;
    UserData::Instance().m_objSelectedRobot->m_eRobotAbility = bonus.ability;
  }
  PlayTap();
  Menu().HideCustomPopUp(ePopupType::FULL_UPGRADE_BYOR_POPUP);
  Play(SoundEffect::Fight_button);
  const std::string screen = Menu().CurrentScreenName();
  const MenuRoute* route = FindRoute(screen);
  Component* beneath = route ? Menu().FindScreen(route->className) : nullptr;
  if (beneath) beneath->object->Call(screen == ScreenNames::REWARD ? "RestartFightFromBuff" : "FightFunctionality");
}

// ---- Messages ----

void FullUpgradeMessage::Start() {
  popup_close_btn->clicked.Add([this](Control&) { Close(); });
  HideScreen();
}

void FullUpgradeMessage::Close() const {
  PlayTap();
  Menu().HideCustomPopUp(m_type);
}

void FullUpgradeMessage::ShowScreen(int, int) {
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
}

void FullUpgradeAchievedLegendPopup::UpdateScreen() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return;
  object->Need<Label>("full_upgrade_achieved_legend_subtitle_text")
      .SetText(DescribeAbility(robot->m_RobotAbilityValues));
}

void FullUpgradeLegendPopup::Start() {
  FullUpgradeMessage::Start();
  upgrade_button->clicked.Add([this](Control&) {
    Close();
    const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
    if (robot && !robot->m_bIsCustomRobot) Open(ScreenNames::UPGRADE_NEW);
  });
}

void FullUpgradeLegendPopup::UpdateScreen() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return;
  const int tier = std::min(Tournament::Instance().CurrentProgressedTier(), static_cast<int>(eLeague::ELEMENTAL));
  const APS fitting =
      CRobotsInfo::Instance().GetRobotAPS(robot->m_strRobotName, static_cast<eLeague>(tier), eUpgradeStage::Base);
  object->Need<Label>("robot_name_text").SetText(Globals::ToUpper(robot->m_strRobotName));
  object->Need<Label>("rank_value1_text").SetText(Star(robot->MyAPS().Rank()));
  object->Need<Label>("rank_value2_text").SetText(Star(fitting.Rank()));
  const auto picture = AssetBundles::LoadResource<Picture>("byor/legend_thumbnails/" + robot->m_strRobotName);
  for (const char* thumbnail : {"left_thumbnail", "right_thumbnail"}) {
    object->Need<Image>(thumbnail).SetPicture(picture);
  }
}
