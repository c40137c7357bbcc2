// How the player gets what a challenge asks for while he looks at it.
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/challenges/ch_challenge.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/screens/challenge_screen_ugui.h"
#include "game/challenges/screens/time_expired.h"
#include "game/garage/elements/instant_conversion_popup_ugui.h"
#include "game/garage/garage_calls.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"

using enum Ch_Cond_Const;

namespace {

using Condition = ChChallenge::CondData;

bool IsElemental(const Condition& condition) {
  switch (condition.m_Cond) {
    case CC_REQ_SPECIFIC_ELEMENTROBO:
    case CC_REQ_ANY_ELEMENTROBO:
    case CC_REQ_NO_OF_PART_OF_ELEMENTS:
      return true;
    case CC_REQ_PART: {
      const auto part = PartKey::Read(condition.m_Val);
      return part && part->league == eLeague::ELEMENTAL;
    }
    default:
      return false;
  }
}

/// No shop has that part.
void TellWhereToWin(const Condition& condition) {
  const auto part = PartKey::Read(condition.m_Val);
  const auto tile = AssetBundles::LoadResource<Template>("menuprefabs/byor/part_img_bg");
  Object* picture = part && tile ? Object::Copy(tile->Root()) : nullptr;
  if (auto* shown = picture ? picture->GetBelow<Ugui_PartContainer>() : nullptr) shown->EnablePartContainer(*part);
  PopupManager_UGUI::ShowPopupMessage(
      NotifyPopUp::NOTIFY_OK, "challenges_tag_reward_header_text",
      BaseScreen::GetValueText("new_tag_reward_text") + "\n\n" + BaseScreen::GetValueText("new_tag_reward_1_text"),
      picture, nullptr,
      [](Control&) {
        ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
        PopupManager_UGUI::ClosePopUpMessage();
      },
      "");
}

void OpenConversion(const Condition& condition) {
  using Popup = InstantConversionPopup_UGUI;
  Popup::challenge = ChStaticData::FightId();
  Popup::isAnyElementWanted = condition.m_Cond == CC_REQ_ANY_ELEMENTROBO;
  if (!Popup::isAnyElementWanted) {
    Popup::m_eSelElement = RewardCodes::ReadElement(condition.m_Val).value_or(eElement::NONE);
  }
  if (Globals::gQVAEnable) Globals::SendQVA("Get_Now_PopUp", "CHALLENGE", {Popup::challenge, "Clicks"});
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::INSTANT_CONVERSION_POPUP);
}

}  // namespace

/// It is about the first condition, whichever is not met.
void ChallengeScreen_UGUI::ClickedInstantButton() {
  if (CheckTimeExpiredOnClickEvent() || selectedChallenge->m_CondData.empty()) return;
  const Condition& condition = selectedChallenge->m_CondData[0];
  if (m_answer.m_ShowInfoBtn) return TellWhereToWin(condition);
  if (IsElemental(condition) && !Workbench::IsElementalLeagueOpen()) return GarageCalls::TellOfElementalLock();
  switch (condition.m_Cond) {
    case CC_REQ_PART:
    case CC_REQ_ROBO:
      return m_PricingPanel->Open(*selectedChallenge);
    case CC_REQ_SPECIFIC_ELEMENTROBO:
    case CC_REQ_ANY_ELEMENTROBO:
      return OpenConversion(condition);
    default:
      return;
  }
}

/// The popup also tells it to a screen that is not shown.
void ChallengeScreen_UGUI::RefreshCondition() {
  if (!object->IsActive()) return;
  m_PricingPanel->Close();
  UpdateChallengeInfoSection();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}
