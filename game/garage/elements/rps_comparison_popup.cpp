#include "game/garage/elements/rps_comparison_popup.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/image.h"
#include "game/assets/asset_bundles.h"
#include "game/fight/rps_system.h"
#include "game/garage/elements/element_conversion.h"
#include "game/garage/parts/part_key.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"

namespace {

const auto s_class =
    RegisterComponent<RPSComparisonPopup>().Operation("HandleBackKey", &RPSComparisonPopup::HandleBackKey);

constexpr float kShares[] = {0.24f, 0.26f, 0.15f, 0.15f, 0.10f, 0.10f};  // by eBodyPartType

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text :
       {"rps_comparison_advantage", "rps_comparison_neutral", "rps_comparison_disadvantage", "rps_comparison_desc",
        "rps_damage", "convert_text", "to_text", "insufficient_modules_text"}) {
    check.Wants("text", text);
  }
});

std::string ShownRank(int rank) { return Globals::RANK_SYMBOL + std::to_string(rank); }
CustomRobotData* BuiltRobot() { return Globals::playerRobot ? Globals::playerRobot->CustomRobotData.get() : nullptr; }

}  // namespace

float RPSComparisonPopup::GetAPSPercentageOfPart(eBodyPartType part) {
  const auto place = static_cast<size_t>(part);
  return place < std::size(kShares) ? kShares[place] : 0;
}

void RPSComparisonPopup::Start() {
  BaseScreen::Start();
  m_closeButton->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HandleBackKey();
  });
  m_convertButton->clicked.Add([this](Control&) { CallbackConvertBtnClicked(); });
  object->SetActive(false);
}

void RPSComparisonPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void RPSComparisonPopup::HandleBackKey() {
  MainController& menu = ScreenCalls::Menu();
  menu.HideCustomPopUp(ePopupType::RPS_COMPARISON_POPUP);
  const std::string behind = menu.CurrentScreenName();
  if (behind == ScreenNames::BYOR_PREFIGHT_SCREEN || behind == ScreenNames::CH_FIGHTS_SCREEN) {
    menu.ShowScreen(behind, true);
  }
}

// ---- The robots ----

void RPSComparisonPopup::UpdateScreen() {
  const auto& own = Globals::playerRobot;
  const auto& other = Globals::opponentRobot;
  if (!own || !other || !own->CustomRobotData || !other->CustomRobotData) return;
  UpdatePartsInfo(*m_playerParts, *own, false);
  UpdatePartsInfo(*m_oppParts, *other, true);

  const RPSsystem& elements = RPSsystem::Instance();
  const auto help = elements.GetRPSDamagePercent(*own, *other);
  ShowHelp(*m_playerParts, help[0]);
  ShowHelp(*m_oppParts, help[1]);
  m_header->SetText(GetValueText(help[0] > 0    ? "rps_comparison_advantage"
                                 : help[0] == 0 ? "rps_comparison_neutral"
                                                : "rps_comparison_disadvantage"));
  m_eRecElement = RPSsystem::GetPrevElement(other->CustomRobotData->IsAnyPartElement());
  const CustomRobotData& robot = *own->CustomRobotData;
  const bool changesAnything = robot.GetElementPartsCount() > robot.GetElementCount(m_eRecElement);
  const bool isInChallenge = ScreenCalls::Menu().CurrentScreenName() == ScreenNames::CH_FIGHTS_SCREEN;
  ShowConversion(help[0] <= 0 && changesAnything && !isInChallenge);
}

void RPSComparisonPopup::UpdatePartsInfo(const Object& side, const RobotInfo& robot, bool isOpponent) {
  const CustomRobotData& built = *robot.CustomRobotData;
  const int rank = robot.MyAPS().Rank();
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const auto type = static_cast<eBodyPartType>(i);
    const PartKey part = PartKey::In(built, type);
    const Object& row = side.Need(Globals::ToLower(NameOf(type)));
    const bool isElemental = part.element != eElement::NONE;
    const int grade = isElemental ? 4 + static_cast<int>(part.element) : std::min(static_cast<int>(part.league), 3);
    row.Need<StateButton>("part_league").SetStateNumber(grade);
    const auto picture = AssetBundles::LoadResource<Picture>(Utility::PartPicturePath(part.robot, type, part.league));
    if (picture) row.Need<Image>("part_img").SetPicture(picture);
    // Nobody knows the upgrades of the opponent's parts.
    const auto share = static_cast<int>(std::nearbyint(static_cast<float>(rank) * GetAPSPercentageOfPart(type)));
    row.Need<Label>("rank").SetText(ShownRank(isOpponent ? share : part.Rank()));
    row.Need<Label>("cat_text").SetText(Globals::GetCategoryText(CRobotsInfo::Instance().GetRobotCategory(part.robot)));
    row.Need<Label>("league_icon")
        .SetText(isElemental ? Globals::GetElementSymbol(part.element) : Globals::GetLeagueSymbol(part.league));
  }
  side.Need<Label>("total_rank").SetText(ShownRank(rank));
  side.Need<Label>("element").SetText(Globals::GetElementSymbol(built.IsAnyPartElement()));
  side.Need<Label>("robo_name").SetText(PlayerText::InCapitals(built.m_custom_robot_display_name));
}

void RPSComparisonPopup::ShowHelp(const Object& side, float percent) {
  const Color color = *ColorOf(percent == 0 ? "ink" : percent > 0 ? "good" : "bad");
  auto& text = side.Need<Label>("damage");
  text.SetText(GetValueText("rps_damage") + (percent == 0 ? " 0%" : fmt::format(" {:+.2f}%", percent)));
  text.SetColor(color);
  auto& arrow = side.Need<Image>("arrow");
  arrow.tint = color;
  arrow.object->SetLocalAngles({0, 0, percent > 0 ? 90 : -90});
  arrow.object->SetActive(percent != 0);
}

// ---- Another element for the player's robot ----

void RPSComparisonPopup::ShowConversion(bool isOffered) {
  m_pricingSection->SetActive(isOffered);
  if (!isOffered) return;
  const CustomRobotData& robot = *BuiltRobot();
  m_conversionDesc->SetText(ElementConversion::BalanceText(robot, m_eRecElement));
  m_convertButton->SetText(ElementConversion::ModulesText(m_eRecElement, robot.GetConversionCost()));
  m_convertTo->SetText(fmt::format("{} {} {} {}", GetValueText("convert_text"),
                                   Globals::GetElementSymbol(robot.IsAnyPartElement()), GetValueText("to_text"),
                                   Globals::GetElementSymbol(m_eRecElement)));
}

void RPSComparisonPopup::CallbackConvertBtnClicked() {
  ScreenCalls::PlayTap();
  CustomRobotData* robot = BuiltRobot();
  if (!robot) return;
  const eElement before = robot->IsAnyPartElement();
  const int price = robot->GetConversionCost();
  if (!ElementConversion::ChangeElement(*robot, m_eRecElement)) {
    return ScreenCalls::Tell("", "insufficient_modules_text");
  }
  ElementConversion::SendChanged("RPS_Comparison_Popup", before, m_eRecElement, Payment::Modules(m_eRecElement, price));
  MainController::m_objCustomRobotData = Globals::playerRobot->CustomRobotData;
  ScreenCalls::Menu().SaveBYOR();
  Globals::playerRobot = UserData::Instance().m_objSelectedRobot;
  Globals::InstiatePrefight3dRobots = true;  // in its new colours
  UpdateScreen();
}
