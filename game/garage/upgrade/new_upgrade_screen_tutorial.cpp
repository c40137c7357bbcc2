// The first upgrade: the screen explains itself step by step, gives the money for one stage of the head, and has the
// player buy it and skip its delivery. The steps are states of the whole game's tutorial, so a restart goes on with the
// current one.
#include "engine/storage/preferences.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/garage/upgrade/new_upgrade_screen_ugui.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"

using enum eTutorialStates;

namespace {

std::string Text(const char* key) { return Utility::ConvertUGUIColorTag(BaseScreen::GetValueText(key)); }

/// One stage seldom raises the rank, which is rounded. This the player sees grow.
std::string GainOfLastStage(const UpgradeItem& item) {
  if (item.Stage() < 1) return "";
  const auto strengthAt = [&](int stage) { return item.Record().GetUpgradeStageInfo(stage).m_objStageAps; };
  const APS gain = strengthAt(item.Stage()) - strengthAt(item.Stage() - 1);
  return BaseScreen::GetValueText("tut_upgrade_gain", fmt::format("{:.1f}", gain.Armor()),
                                  fmt::format("{:.1f}", gain.Power())) +
         "\n";
}

}  // namespace

void NewUpgradeScreen_UGUI::ShowNewUpgradeTutorial() {
  const std::optional<UpgradeItem> item = Item();
  const bool isOn = Globals::bIsInUpgradeTutorial() && item;
  if (isOn && Globals::CurrTutorialState == UPGRADE_INTRO) {
    UpgradeEvents::SendTutorial("FTUE_2_Start;" + UpgradeEvents::Progress() + ";;;;;;;;;");
    Globals::CurrTutorialState = UPGRADE_RANK_INFO;
  }
  // Who left after his purchase may find it delivered, and who came here with a finished head has nothing to buy.
  if (isOn && Globals::CurrTutorialState == UPGRADE_CRITICAL_FREE_CASH && !item->PriceOf(eUpgradeWay::COINS)) {
    Globals::CurrTutorialState = UPGRADE_SKIP_WAIT_TIME;
  }
  if (isOn && Globals::CurrTutorialState == UPGRADE_SKIP_WAIT_TIME && !item->PriceOf(eUpgradeWay::SKIP)) {
    Globals::CurrTutorialState = UPGRADE_SPECIAL_MOVE_INFO;
  }

  for (const Ref<Object> part : {m_header.Get(), m_panel->object, m_skills->object}) ModeTutorial::PutBack(part);
  const eTutorialStates state = isOn ? eTutorialStates(Globals::CurrTutorialState) : UPGRADE_FTUE_END;
  const bool isGuided = state < UPGRADE_MAP_PROGRESSION;
  m_transOverlayBg->object->SetActive(isGuided);
  m_transTutorialCommonPopup->SetActive(isGuided || state == UPGRADE_MAP_PROGRESSION);
  m_btnInfo->object->SetActive(!isGuided);
  PointAt(nullptr);
  if (!isGuided) {
    tap_to_continue->SetActive(false);
    tut_narrator_text->SetText(Text("tut_upgrade_map_progression"));
    return;
  }

  const bool waitsForTap = state != UPGRADE_CRITICAL_FREE_CASH && state != UPGRADE_SKIP_WAIT_TIME;
  tap_to_continue->SetActive(waitsForTap);
  const char* text = nullptr;
  if (state == UPGRADE_RANK_INFO) {
    text = UpgradeRobot->m_bIsCustomRobot ? "tut_upgrade_rank_info_byor" : "tut_upgrade_rank_info";
    ModeTutorial::Raise(m_header);
    m_objIncrementedArrow->SetActive(false);  // the next rank would lie under the pointer
    m_objProjRank->SetText("");
    PointAt(&m_objCurrentRank->widget);
  } else if (state == UPGRADE_CRITICAL) {
    text = "tut_upgrade_critical";
    ModeTutorial::Raise(m_panel->object);
    m_panel->LeaveOnly(eUpgradeWay::FULL);
  } else if (state == UPGRADE_SPECIAL_MOVE_INFO) {
    text = "tut_upgrade_sepcial_move_info";
    ModeTutorial::Raise(m_skills->object);
    m_panel->LeaveOnly(eUpgradeWay::FULL);
  } else {
    const bool mustBuy = state == UPGRADE_CRITICAL_FREE_CASH;
    const eUpgradeWay way = mustBuy ? eUpgradeWay::COINS : eUpgradeWay::SKIP;
    text = mustBuy ? "tut_upgrade_critical_free_cash" : "tut_upgrade_skip_wait_time";
    if (mustBuy) GiveMoneyForFirstUpgrade(*item);
    ModeTutorial::Raise(m_panel->object);
    m_panel->LeaveOnly(way);
    PointAt(&m_panel->ButtonOf(way)->widget);
  }
  tut_narrator_text->SetText((state == UPGRADE_SPECIAL_MOVE_INFO ? GainOfLastStage(*item) : "") + Text(text));
}

void NewUpgradeScreen_UGUI::PointAt(const Widget* target) {
  m_pointedAt = target;
  tutorial_arrow->object->SetActive(target != nullptr);
  MoveArrow();
}

/// It stands above a button and beside a text, also while the screen still slides in.
void NewUpgradeScreen_UGUI::MoveArrow() {
  if (!m_pointedAt) return;
  const bool isText = !m_pointedAt->object->Get<Control>();
  const glm::vec2 side = m_pointedAt->Size() / 2.0f + glm::vec2(40, 34);
  tutorial_arrow->object->SetLocalAngles({0, 0, isText ? -90 : 0});
  tutorial_arrow->MoveToPixel(m_pointedAt->ToScreen(isText ? glm::vec2(side.x, 0) : glm::vec2(0, side.y)));
}

void NewUpgradeScreen_UGUI::GiveMoneyForFirstUpgrade(const UpgradeItem& item) {
  if (Globals::bIsFirstUpgradeCashGiven) return;
  const UpgradePrice gift{.coins = item.PriceOf(eUpgradeWay::COINS)->coins,
                          .cash = item.NextStage()->m_iCashForInstDelivery};
  {
    const Preferences::Hold together(Preferences::Shared());
    UserData::Instance().m_objBalance.AddCash(gift.cash);
    UserData::Instance().m_objBalance.AddCoins(gift.coins);
    Globals::bIsFirstUpgradeCashGiven = true;
  }
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  UpgradeEvents::SendTutorialGift(gift);
}

void NewUpgradeScreen_UGUI::CallbackTapToContinue() {
  const eTutorialStates state = Globals::CurrTutorialState;
  if (state == UPGRADE_RANK_INFO) {
    UpgradeEvents::SendTutorial("Tap_Select_Head_Upgrade");
    Globals::CurrTutorialState = UPGRADE_CRITICAL;
  } else if (state == UPGRADE_CRITICAL) {
    Globals::CurrTutorialState = UPGRADE_CRITICAL_FREE_CASH;
  } else if (state == UPGRADE_SPECIAL_MOVE_INFO) {
    Globals::CurrTutorialState = UPGRADE_MAP_PROGRESSION;
    ScreenCalls::Menu().UserDataScreenObject()->ShowBackButton();
    if (Globals::BYORTutorialModeActive) UpgradeEvents::SendTutorial("FTUE_2_Complete");
  } else {
    return;
  }
  RefreshScreen();
}

bool NewUpgradeScreen_UGUI::EndTutorialStep(eUpgradeWay way, const UpgradePrice& paid) {
  const eTutorialStates state = Globals::CurrTutorialState;
  const bool isSkip = state == UPGRADE_SKIP_WAIT_TIME && way == eUpgradeWay::SKIP;
  if (!isSkip && (state != UPGRADE_CRITICAL_FREE_CASH || way != eUpgradeWay::COINS)) return false;
  UpgradeEvents::SendTutorialPurchase(*UpgradeRobot, *Item(), way, paid);
  Globals::CurrTutorialState = isSkip ? UPGRADE_SPECIAL_MOVE_INFO : UPGRADE_SKIP_WAIT_TIME;
  RefreshScreen();
  return true;
}
