#include "game/garage/crafting/crafting_screen.h"

#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/image.h"
#include "engine/ui/skins.h"
#include "engine/ui/widget_tweens.h"
#include "game/assets/asset_bundles.h"
#include "game/garage/crafting/crafting.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<CraftingScreen> s_class;

struct Grade {
  const char* button;
  eLeague league;
  eElement element = eElement::NONE;
};
constexpr Grade kGrades[] = {{"bronze", eLeague::BRONZE},
                             {"silver", eLeague::SILVER},
                             {"gold", eLeague::GOLD},
                             {"platinum", eLeague::PLATINUM},
                             {"fire", eLeague::ELEMENTAL, eElement::FIRE},
                             {"ice", eLeague::ELEMENTAL, eElement::ICE},
                             {"electric", eLeague::ELEMENTAL, eElement::ELECTRIC},
                             {"darkmatter", eLeague::ELEMENTAL, eElement::DARKMATTER}};

/// By eBodyPartType.
constexpr std::array kParts = {"head", "torso", "r_hands", "l_hands", "r_legs", "l_legs"};

/// World units that the message of success flies, from the right to the left edge.
constexpr float kFlight = 100;

int Cores(const std::string& robot) { return UserData::Instance().m_objBalance.GetRobotCores(robot); }

}  // namespace

void CraftingScreen::Start() {
  BaseScreen::Start();
  for (size_t i = 0; i < kParts.size(); ++i) {
    object->Need<Toggle>(kParts[i]).changed.Add([this, i](Control& button) {
      PartKey choice = m_selected;
      choice.part = static_cast<eBodyPartType>(i);
      OnChosen(button, choice);
    });
  }
  for (const Grade& grade : kGrades) {
    object->Need<Toggle>(grade.button).changed.Add([this, &grade](Control& button) {
      OnChosen(button, {m_selected.robot, m_selected.part, grade.league, grade.element});
    });
  }
  info_button->changed.Add([this](Control&) { UpdatePartDetails(); });
  buy_btn->clicked.Add([this](Control&) { CallbackBuyBtnClicked(); });
  HideScreen();
}

void CraftingScreen::ShowScreen(int, int) {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::UserDataPanel, eUGUIScreenPanels::GenericBGPanel});
  object->SetActive(true);
  ChangSpriteTextObject();
  ScreenCalls::Menu().UserDataScreenObject()->ShowHudSteel(true);
  UpdateScreen();
}

void CraftingScreen::HideScreen() {
  if (object->IsActive()) ScreenCalls::Menu().UserDataScreenObject()->ShowHudSteel(false);
  object->SetActive(false);
}

std::string CraftingScreen::GetBackScreenName() { return ScreenNames::NEW_OWNED_ROBOT_SCREEN; }

void CraftingScreen::UpdateScreen() {
  m_selected = {};
  object->Need<Toggle>(kGrades[0].button).SetOnSilently(true);
  object->Need<Toggle>(kParts[0]).SetOnSilently(true);
  info_button->SetOnSilently(false);
  metal_grade_heading->SetText(PlayerText::InCapitals(GetValueText("metal_text")));
  elemental_grade_heading->SetText(PlayerText::InCapitals(GetValueText("rc5_name")));
  purchase_success->SetActive(false);
  CreateRobotCoresScrollList();
}

// ---- The choice ----

void CraftingScreen::CreateRobotCoresScrollList() {
  robot_core_scrollist->Clear();
  for (const Crafting::RobotCores& robot : Crafting::SortScrollList()) {
    Object* item = CreateFromResource("menuprefabs/crafting/crafting_core_container", robot_core_scrollist->Holder());
    if (!item) break;
    item->SetName(robot.m_sCoreName);
    const std::string picture = "byor/Crafting/" + Globals::ToLower(robot.m_sCoreName) + "_core";
    if (const auto core = AssetBundles::LoadResource<Picture>(picture)) item->Need<Image>("core_img").SetPicture(core);
    item->Need<Label>("cores_bg").SetText(std::to_string(robot.m_iCoreCount));
    item->Need("locked").SetActive(robot.m_iCoreCount < 1);
    if (m_selected.robot.empty()) m_selected.robot = robot.m_sCoreName;
    Toggle& button = item->Need<Toggle>();
    button.SetOnSilently(robot.m_sCoreName == m_selected.robot);
    button.changed.Add([this, name = robot.m_sCoreName](Control& chosen) {
      PartKey choice = m_selected;
      choice.robot = name;
      OnChosen(chosen, choice);
    });
  }
  UpdatePartDetails();
}

void CraftingScreen::OnChosen(Control& button, const PartKey& choice) {
  if (!button.IsOn()) return;
  ScreenCalls::PlayTap();
  m_selected = choice;
  info_button->SetOnSilently(false);
  UpdatePartDetails();
}

void CraftingScreen::UpdatePartDetails() {
  const bool isCardShown = info_button->IsOn();
  m_preview->Show(isCardShown ? nullptr : &m_selected);
  part_name->SetText(Globals::ToUpper(m_selected.robot));
  details->SetActive(isCardShown);
  if (isCardShown) {
    const APS best =
        CRobotsInfo::Instance().GetPartAPS(m_selected.robot, m_selected.part, m_selected.league, eUpgradeStage::Stage7);
    star_val->SetText(Globals::RANK_SYMBOL + std::to_string(m_selected.Rank()));
    max_val->SetText(fmt::format("{} : {}", GetValueText("tav_text"), best.Rank()));
    part_league->EnablePartContainer(m_selected);
  }
  ShowPrices();
}

/// Of the chosen part, and how far the player's cores go for the other grades and parts.
void CraftingScreen::ShowPrices() {
  const Crafting::Price price = Crafting::PriceOf(m_selected).value_or(Crafting::Price());
  const Crafting::Shortage shortage = Crafting::FindShortage(m_selected);
  cost_in_cores->SetText(GetValueText("craft_cores_text", price.cores));
  cost_in_steel->SetText(fmt::format("{} {}", Globals::STEEL_SYMBOL, price.steel));
  gather_text->SetText(shortage.IsAny() ? GetValueText(shortage.Text("gather")) : "");

  const int cores = Cores(m_selected.robot);
  for (const Grade& grade : kGrades) {
    const PartKey part{m_selected.robot, m_selected.part, grade.league, grade.element};
    const int needed = Crafting::PriceOf(part).value_or(Crafting::Price()).cores;
    auto& bar = object->Need(grade.button).Need<ProgressBar>("count_bg");
    bar.SetValue(cores >= needed ? 1 : static_cast<float>(cores) / static_cast<float>(needed));
    Skins::Apply(*bar.object, cores >= needed ? "enoughcores" : "fewcores");
    bar.object->Need<Label>("count").SetText(fmt::format("{}/{}", cores, needed));
  }
  for (size_t i = 0; i < kParts.size(); ++i) {
    const PartKey part{m_selected.robot, static_cast<eBodyPartType>(i), m_selected.league, m_selected.element};
    const bool isEnough = cores >= Crafting::PriceOf(part).value_or(Crafting::Price()).cores;
    Skins::Apply(object->Need(kParts[i]).Need("bg"), isEnough ? "craftable" : "notcraftable");
  }
}

// ---- Making it ----

void CraftingScreen::CallbackBuyBtnClicked() {
  ScreenCalls::PlayTap();
  if (m_selected.league == eLeague::ELEMENTAL && !Workbench::IsElementalLeagueOpen()) {
    return ScreenCalls::Tell("locked_txt",
                             GetValueText("unlock_element_part_message", Globals::UNLOCK_ELEMENTAL_PART_TIER + 1));
  }
  if (const Crafting::Shortage shortage = Crafting::FindShortage(m_selected); shortage.IsAny()) {
    return ScreenCalls::Tell("warning_title", GetValueText(shortage.Text("insufficient")));
  }
  if (!Crafting::Craft(m_selected)) return;
  info_button->SetOnSilently(false);
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  ScreenCalls::Menu().UserDataScreenObject()->ShowHudSteel(true);
  CreateRobotCoresScrollList();
  PlaySuccess();
}

void CraftingScreen::PlaySuccess() {
  purchase_success->SetActive(true);
  const glm::vec3 place = purchase_success->LocalPosition();
  purchase_success->SetLocalPosition({kFlight / 2, place.y, place.z});
  const Easing slowInSight(std::vector<glm::vec2>{{0, 0}, {0.25f, 0.47f}, {0.75f, 0.53f}, {1, 1}});
  Tweens::Move(purchase_success, {-kFlight, 0}, {.seconds = 2.5f, .ease = slowInSight, .isByAmount = true});
}
