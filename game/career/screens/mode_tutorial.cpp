#include "game/career/screens/mode_tutorial.h"

#include "engine/ui/canvas.h"
#include "engine/ui/widget.h"
#include "game/career/tournament.h"
#include "game/menu/popup_host.h"
#include "game/online/my_face_book.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_scene.h"

namespace {

/// The depth of a raised widget of the sprite kit. Popups lie in front of it.
constexpr float kRaised = -3.5f;

bool IsSprite(const Object& object) {
  const auto* widget = object.Get<Widget>();
  return widget && widget->GetKit() == Kit::Sprites;
}

}  // namespace

eMODESEL_TUTORIALSTATES ModeTutorial::Step() {
  if (!Globals::BYORTutorialModeActive) return eMODESEL_TUTORIALSTATES::INVALID;
  switch (eTutorialStates(Globals::CurrTutorialState)) {
    case eTutorialStates::MODESEL_FORCE_INTRO:
      return eMODESEL_TUTORIALSTATES::MODESEL_FIRST_ENTRY;
    case eTutorialStates::MODESEL_TOURNAMENT_INTRO:
    case eTutorialStates::NEWOWN_NAVIGATE_MAP:
      return eMODESEL_TUTORIALSTATES::MODESEL_TOURNAMENT_INTRO;
    case eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE:
      return eMODESEL_TUTORIALSTATES::MODESEL_TOURNAMENTINTRO_COMPLETE;
    case eTutorialStates::MODESEL_ALLMODES_UNLOCK:
      return eMODESEL_TUTORIALSTATES::MODESEL_ALLMODES_UNLOCK;
    default:
      return eMODESEL_TUTORIALSTATES::INVALID;
  }
}

void ModeTutorial::Raise(Object* widget) {
  if (!widget) return;
  if (IsSprite(*widget)) return Utility::UnhideTransform(widget, kRaised);
  widget->GetOrAdd<Canvas>();
}

void ModeTutorial::PutBack(Object* widget) {
  if (!widget) return;
  if (IsSprite(*widget)) return Utility::HideTransform(widget, 0);
  if (Canvas* own = widget->Get<Canvas>()) own->Remove();
}

void ModeTutorial::End() {
  const PlayerGameCurrency& wallet = UserData::Instance().m_objBalance;
  Globals::SendQVA("Wallet_Balance", "FTUE", {std::to_string(wallet.Cash()), std::to_string(wallet.Coins())});
  Globals::BYORTutorialModeActive = false;
  MyFaceBook::LogCompletedTutorialEvent("FTUE_Completed", true);
  PopupHost::UpdateUserData();  // its buttons react again
}

void ModeTutorial::EndWithTier() {
  const bool isTierCleared = Tournament::Instance().IsTierClearRewardPopupDisplay();
  if (isTierCleared && Step() == eMODESEL_TUTORIALSTATES::MODESEL_ALLMODES_UNLOCK) End();
}
