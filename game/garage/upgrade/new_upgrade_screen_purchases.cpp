// What happens when the player pays on the upgrade screen.
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "game/assets/asset_bundles.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/garage/garage_calls.h"
#include "game/garage/upgrade/ability_unlock.h"
#include "game/garage/upgrade/new_upgrade_screen_ugui.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/garage/upper_garage.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_labels.h"

namespace {

using namespace ScreenCalls;
using enum eUpgradeWay;

constexpr const char* kVideo = "FREE_UPGRADE";

void TellWhatIsMissing(const UpgradeItem& item, eUpgradeWay way, const UpgradePrice& missing) {
  if (missing.modules) return Tell("", "insufficient_modules_text");
  if (way == TRANSFORM_SHARDS)
    return Tell("", item.IsPart() ? "insufficient_funds_text" : "insufficient_carboncore_text");
  Shortfall::Show(missing.coins ? eStoreType::COIN : eStoreType::CASH, missing.coins + missing.cash, "UpgradeScreen",
                  "upgrade");
}

/// A timed purchase leaves the stage as it is; what counts for these is the old one.
void ReportAchievements(const UpgradeItem& item, eUpgradeWay way) {
  using enum eAchievementCause;
  if (!item.IsPart()) return;
  const bool isBronze = item.League() == eLeague::BRONZE;
  if (way == TRANSFORM_CASH || way == COINS_AND_MODULES || way == MODULES) return;
  if (way < FULL && item.Stage() == 1) ShowNewAchievements(PART_STAGE_1);
  if (way < FULL && isBronze && item.Stage() == 3) ShowNewAchievements(BRONZE_PART_STAGE_3);
  if (way <= FULL && isBronze && item.Stage() == kLastStage) ShowNewAchievements(BRONZE_PART_STAGE_7);
  if (way > FULL && item.League() == eLeague::ELEMENTAL) ShowNewAchievements(ELEMENTAL_PART);
}

/// For today's task. Skipped deliveries and most transforms don't count.
void ReportToCalendar(const UpgradeItem& item, eUpgradeWay way) {
  const std::string currency = way == COINS || way == COINS_AND_MODULES   ? "Silver"
                               : way == CASH || way == FULL               ? "Gold"
                               : way == MODULES                           ? NameOf(item.ModuleElement())
                               : way == TRANSFORM_SHARDS && item.IsPart() ? "Shards"
                                                                          : "";
  if (!currency.empty()) UpperGarage::CheckForUpgradeObjectives(currency);
}

}  // namespace

void NewUpgradeScreen_UGUI::Pay(eUpgradeWay way) {
  std::optional<UpgradeItem> item = Item();
  const std::optional<UpgradePrice> price = item ? item->PriceOf(way) : std::nullopt;
  if (!price || m_untouchable[0].IsHeld()) return;  // a second tap
  PlayTap();
  if (way > FULL && way != TRANSFORM_CASH && item->IsNextLeagueLocked()) return GarageCalls::TellOfElementalLock();
  if (item->NeedsElement() && Element() == eElement::NONE) return ChooseElement(*item);
  if (const UpgradePrice missing = item->MissingFor(*price); !missing.IsNothing()) {
    return missing.tokens ? TellOfMissingTokens(*item) : TellWhatIsMissing(*item, way, missing);
  }
  const int cashOfStage = item->NextStage() ? item->NextStage()->m_objPrice.Cash() : 0;
  if (item->Buy(way, Element())) AfterPurchase(way, *price, cashOfStage);
}

void NewUpgradeScreen_UGUI::TellOfMissingTokens(const UpgradeItem& item) {
  Tell("upgrade_insufficent_token_text", Globals::GetPartLocalization(item.Part()));
}

void NewUpgradeScreen_UGUI::ChooseElement(const UpgradeItem& item) { m_elements->Open(item, eSelElement); }

void NewUpgradeScreen_UGUI::AfterPurchase(eUpgradeWay way, const UpgradePrice& paid, int cashOfStage) {
  m_FullUpgradePanelActive = false;
  Taps::EndDoubleTap();  // money does so by itself, cards don't
  UpgradeRobot->UpdateAps();
  Menu().UpdateUserDataOnScreen();
  const UpgradeItem item = *Item();
  if (way > FULL) {
    if (item.IsPart()) Globals::bShowStarterPackPopUp = true;
    if (item.IsPart() || way != TRANSFORM_SHARDS) PlayTransform(item);
  }
  way == CASH || way == SKIP || way == FULL ? AfterNewStage() : RefreshScreen();
  ReportAchievements(item, way);
  if (EndTutorialStep(way, paid)) return;
  if (way != TRANSFORM_TOKENS) ReportPurchase(item, way, paid, cashOfStage);
  ReportToCalendar(item, way);
}

void NewUpgradeScreen_UGUI::ReportPurchase(const UpgradeItem& item, eUpgradeWay way, const UpgradePrice& paid,
                                           int cashOfStage) {
  UpgradeEvents::SendPurchase(*UpgradeRobot, item, way, paid, cashOfStage);
}

void NewUpgradeScreen_UGUI::AfterNewStage() {
  UpgradeRobot->UpdateAps();
  CheckAbilityUnlock(*UpgradeRobot);
  RefreshScreen();
  ShowStartTrailEffect();
}

void NewUpgradeScreen_UGUI::PlayTransform(const UpgradeItem& item) {
  CustomRobot* robot = MainController::m_objCustomRobot.get();
  if (!robot) return;
  if (!item.IsPart()) return robot->LegendTransformEffect();
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  robot->ChangeRobotPart(item.Part(), item.RobotName(), item.League(), item.Element(), Globals::gDisableEvents);
  robot->StartTransformEffect(item.Part());
  In<&NewUpgradeScreen_UGUI::StopTransformEffect>(0.5);
}

void NewUpgradeScreen_UGUI::StopTransformEffect() {
  m_untouchable = {};
  OutlinePart(true);
}

void NewUpgradeScreen_UGUI::CallbackVideoPlayBtnClicked() {
  if (!CheckOnline()) return;
  if (!UpperOffers::IsVideoAvailable(kVideo)) return Tell("", "adcolony_no_video");
  m_videoReward = {UpgradeRobot, selectedPart};
  UpperOffers::ShowVideoRewardAd(kVideo);
}

/// Stars fly from the rank of the part to that of the robot.
void NewUpgradeScreen_UGUI::ShowStartTrailEffect() {
  const auto star = AssetBundles::LoadResource<Template>("effects/menu_vfx/star_trail");
  if (!star) return;
  for (int i = 0; i < 6; ++i) {
    Object* flying = Object::Copy(star->Root(), object);
    auto& widget = flying->Need<Widget>();
    widget.MoveToPixel(m_objCurrentRank->widget.ToScreen({0, 0}));
    const glm::vec3 end = flying->LocalPosition();
    widget.MoveToPixel(m_panel->RankWidget().ToScreen({0, 0}));
    const float delay = 0.05f * static_cast<float>(i);
    flying->SetLocalScale(glm::vec3(1 - delay * 2));
    Tweens::Move(flying, Axes::All(end), {.seconds = 0.6f, .delay = delay, .ease = Ease::InOutQuad});
    flying->Destroy(0.6 + delay);
  }
}
