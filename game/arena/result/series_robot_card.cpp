#include "game/arena/result/series_robot_card.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/tint.h"
#include "game/arena/hud/hud_screen.h"
#include "game/fight/rps_system.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/reward_box.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/utility_pictures.h"

namespace {

const RegisterComponent<SeriesRobotCard> s_class;

constexpr Color kWon{0.0588f, 0.6118f, 0.1373f, 1}, kLost{0.8157f, 0.0235f, 0.0745f, 1};
constexpr Color kAdvantage{0.027f, 0.78f, 0.098f, 1}, kDisadvantage{1, 0, 0, 1};
constexpr const char* kPictureInMessage = "menuprefabs/pvp/mod_icon";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kPictureInMessage);
  check.Wants("text", "info_btn_text");
});

}  // namespace

void SeriesRobotCard::Describe(Members& m) { m("isFigure", m_isFigure)("explainsMod", m_explainsMod); }

void SeriesRobotCard::Start() {
  mod->SetTouchArea(m_explainsMod);
  mod->clicked.Add([this](Control&) { ExplainMod(); });
}

void SeriesRobotCard::Show(std::shared_ptr<const RobotInfo> robot, ePlayerType side, const std::string& name) {
  m_robot = std::move(robot);
  part_img->object->SetActive(m_robot != nullptr);
  if (m_robot) part_img->SetPicture(FindPicture(side));
  opponent_name->SetText(PlayerText::InCapitals(name));
  rank->SetText(m_robot ? Globals::RANK_SYMBOL + std::to_string(m_robot->MyAPS().Rank()) : "");
  league_icon->SetText(m_robot ? Globals::GetElementSymbol(Globals::ElementOf(*m_robot)) : "");
  ShowMod();
  ShowAdvantage(0);
  ShowResult(std::nullopt);
}

/// There are no photos of what other players have built: those show the face that they have.
std::shared_ptr<Picture> SeriesRobotCard::FindPicture(ePlayerType side) const {
  if (m_robot->m_bIsCustomRobot && side == ePlayerType::OPPONENT_ROBOT) return RobotFigures::FaceOf(*m_robot);
  return m_isFigure ? RobotFigures::Of(*m_robot) : HUDScreen::PortraitOf(*m_robot, side);
}

void SeriesRobotCard::CompareElements(SeriesRobotCard& own, SeriesRobotCard& opponent) {
  std::array<float, 2> percents{};
  if (own.m_robot && opponent.m_robot) {
    percents = RPSsystem::Instance().GetRPSDamagePercent(*own.m_robot, *opponent.m_robot);
  }
  if (percents[0] == 0 || percents[1] == 0) percents = {};
  own.ShowAdvantage(percents[0]);
  opponent.ShowAdvantage(percents[1]);
}

void SeriesRobotCard::ShowAdvantage(float percent) {
  arrow_bg->SetActive(percent != 0);
  SetTint(*arrow_bg, percent > 0 ? kAdvantage : kDisadvantage);
  arrow_bg->SetLocalAngles({0, 0, percent > 0 ? 0 : 180});
}

void SeriesRobotCard::ShowResult(std::optional<bool> isWon) {
  result_bg->SetActive(isWon.has_value());
  if (isWon) SetTint(*result_bg, *isWon ? kWon : kLost);
}

// ---- Its mod ----

void SeriesRobotCard::ShowMod() {
  const auto& values = m_robot ? m_robot->m_objModValues : std::nullopt;
  mod->object->SetActive(values && values->m_eMod != eMods::NONE);
  if (!mod->object->IsActive()) return;
  mod_icon->SetPicture(Utility::GetModIcon(values->m_eMod, values->m_ePotency));
  mod_name->SetText(BaseScreen::GetValueText(Globals::ToLower(NameOf(values->m_eMod)) + "_header"));
  mod_pulse->SetEnabled(m_explainsMod);
}

void SeriesRobotCard::ExplainMod() {
  ScreenCalls::PlayTap();
  mod_pulse->SetEnabled(false);
  mod_pulse->Reset();
  const PVPModValues& values = *m_robot->m_objModValues;
  const RewardItem asReward{eRewardType::Mod, RewardCodes::Write({values.m_eMod, values.m_ePotency}), 1};
  Object* picture = CreateFromResource(kPictureInMessage);
  if (picture) picture->Need<Image>().SetPicture(Utility::GetModIcon(values.m_eMod, values.m_ePotency));
  ScreenCalls::Tell("info_btn_text", asReward.GetRewadText(), {}, picture);
}
