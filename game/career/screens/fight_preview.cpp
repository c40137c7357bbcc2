#include "game/career/screens/fight_preview.h"

#include "game/arena/prefight_3d_robots.h"
#include "game/assets/asset_bundles.h"
#include "game/fight/rps_system.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_rewards.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<FightPreview> s_class;

/// Percent by which the first robot's element changes its blows against the second one.
float ElementHelp(const RobotInfo& robot, const RobotInfo& other) {
  return RPSsystem::Instance().GetRPSDamagePercent(robot, other)[0];
}

bool HasElement(const RobotInfo& robot) { return Globals::ElementOf(robot) != eElement::NONE; }
bool IsNothingToCompare(const RobotInfo& player, const RobotInfo& opponent) {
  return !HasElement(player) || !HasElement(opponent);
}

/// Only some layouts have names for the boosts.
void ShowBoostName(const Object& section, const std::string& text) {
  if (auto* name = section.FindDescendant<Label>("buff_name")) name->SetText(text);
}

void ShowBoost(const Object& section, Image& picture, eTappableBuff boost) {
  const RewardItem item{eRewardType::Boost, Globals::GetRewardItemString(boost), 1};
  if (auto loaded = AssetBundles::LoadResource<Picture>(Globals::GetRewardImagePath(item))) picture.SetPicture(loaded);
  ShowBoostName(section, Globals::GetRewardItemName(item));
}

}  // namespace

std::string TextOfPrize(int coins) {
  return fmt::format("{} {} {}", BaseScreen::GetValueText("reward_text"),
                     Globals::GetTextMeshProFontSymbols(Globals::SILVER_SYMBOL), coins);
}

float FightPreview::GetPointerValue(const RobotInfo& player, const RobotInfo& opponent) {
  const auto help = RPSsystem::Instance().GetRPSDamagePercent(player, opponent);
  const auto rank = [](const APS& aps, float percent) {
    return static_cast<float>(APS(aps.Armor(), aps.Power() * (1 + percent / 100), aps.Speed()).Rank());
  };
  const float own = rank(player.MyAPS(), help[0]), other = rank(opponent.MyAPS(), help[1]);
  if (own == other) return 0.5f;
  const float lead = own > other ? (other - own) / other : (other - own) / own;
  return std::clamp(0.5f + lead / 2, 0.0f, 1.0f);
}

void FightPreview::Created() {
  m_robots = object->Get<Prefight3dRobots>();
  _ChFightRewards = Ugui_ChFightReward::MakeRow(ft_rew_pos);
  _transinfosection->SetActive(false);
  m_btnInfo->changed.Add(this, &FightPreview::CallbackInfoBtnClicked);
  m_objPlayerBuffBuyBtn->clicked.Add([this](Control&) { CallBackPlayerBuffButtonClicked(); });
}

void FightPreview::Show(const Fight& fight) {
  m_details = fight.details;
  CloseInfo();
  _PrefightHeadingtxt->SetText(fight.heading);
  fight_info_text->SetText(fight.name);
  warning_section->SetActive(!fight.rule.empty());
  modifier_txt->SetText(fight.rule);
  rewardvalue_text->SetText(TextOfPrize(fight.prize));
  ShowRobots();
  m_OpponentBuff_bg->SetActive(fight.opponentBoost != eTappableBuff::INVALID);
  if (fight.opponentBoost != eTappableBuff::INVALID) {
    ShowBoost(*m_OpponentBuff_bg, *m_objOpponentBuffIcon, fight.opponentBoost);
  }
  ShowPlayerBuffSectionContents();
}

void FightPreview::ShowRobots() {
  const RobotInfo &player = *Globals::playerRobot, &opponent = *Globals::opponentRobot;
  UpdatePlayerRankLabel();
  m_OpponentRobotInfo->EnableRobotInfo(Globals::opponentRobot);
  m_OpponentRobotInfo->SetRPSinfo(ElementHelp(opponent, player), IsNothingToCompare(player, opponent), false);
  if (!m_robots) {
    Globals::InstiatePrefight3dRobots = false;  // nothing stands there that could be another one
    return;
  }
  m_robots->Init3DRobots(Globals::playerRobot, Globals::opponentRobot);
  m_robots->PlayPrefightAnimations();
}

void FightPreview::UpdatePlayerRankLabel() {
  const RobotInfo &player = *Globals::playerRobot, &opponent = *Globals::opponentRobot;
  m_PlayerRobotInfo->EnableRobotInfo(Globals::playerRobot, [this] { CallbackElementIconClicked(); });
  // Only built robots have parts to compare.
  const bool hasParts = player.m_bIsCustomRobot && opponent.m_bIsCustomRobot;
  m_PlayerRobotInfo->SetRPSinfo(ElementHelp(player, opponent), IsNothingToCompare(player, opponent), hasParts);
  m_SpeedoMeter->Show(FightAnalysisData::Instance().m_fightDifficulty = GetPointerValue(player, opponent));
}

void FightPreview::ShowPlayerBuffSectionContents() {
  const eTappableBuff boost = UserData::Instance().CurrentTappableBuff();
  const bool hasBoost = boost != eTappableBuff::INVALID;
  m_transPlayerBuffSection->SetActive(Globals::CurrTutorialState != eTutorialStates::MODESEL_FORCE_INTRO);
  m_objPlayerAddBuffIcon->SetActive(!hasBoost);
  m_objPlayerBuffIcon->object->SetActive(hasBoost);
  if (hasBoost) return ShowBoost(*m_transPlayerBuffSection, *m_objPlayerBuffIcon, boost);
  ShowBoostName(*m_transPlayerBuffSection, BaseScreen::GetValueText("tappable_buff_header"));
}

bool FightPreview::CloseInfo() {
  const bool wasOpen = m_btnInfo->IsOn();
  m_btnInfo->SetOn(false);
  return wasOpen;
}

// ---- Buttons ----

void FightPreview::CallbackInfoBtnClicked(Control& toggle) {
  _transinfosection->SetActive(toggle.IsOn());
  if (toggle.IsOn()) UpperGame::SendEvent("Info_Button_Tapped", ScreenCalls::Menu().CurrentScreenName(), "", "", "");
}

void FightPreview::CallBackPlayerBuffButtonClicked() {
  UpperGame::SendEvent("Buff_Shop_Tapped", ScreenCalls::Menu().CurrentScreenName(), "", "", "");
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::TAPPABLE_BUFF);
}

void FightPreview::CallbackElementIconClicked() {
  const std::string mode = NameOf(FightAnalysisData::Instance().m_eFightModePlayed);
  Globals::SendQVA("RPS_Comparison_PopUp", mode, {m_details, "Clicks"});
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::RPS_COMPARISON_POPUP);
}
