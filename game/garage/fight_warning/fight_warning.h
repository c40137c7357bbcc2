#pragma once
#include "engine/core/enum_names.h"
#include "game/state/game_enums.h"

/// What the player is offered before a fight in which he is the weaker one.
NAMED_ENUM(eFightWarningPopUpType, INVALID = -1, BUFF_BTN_POPUP, UPGRADE_BTN_POPUP, EQUALIZE_BTN_POPUP)

/// The rules of that warning. Its popup shows what they have found for the fight that is about to start.
namespace FightWarning {

struct Balance {
  int gap = 0;  ///< by how many ranks the opponent is stronger
  bool hasOpponentBoost = false;
  bool hasPlayerBoost = false;
  bool isFullyUpgraded = false;
};
/// By the limits in `Globals`, which game variables can change. INVALID: there is no need for a warning.
eFightWarningPopUpType Find(const Balance& balance);

/// The same for the robots of `Globals` in a fight of the career, and notes it here. Tiers count from 0.
eFightWarningPopUpType CheckForFightWarningPopup(eGameModes mode, int tier);
inline eFightWarningPopUpType m_objeFightWarningPopup = eFightWarningPopUpType::INVALID;
inline eGameModes m_eSelectedMode = eGameModes::NONE;
inline int m_eCurrentlySelectedTier = 0;

/// The element that beats the opponent's, if both robots are built and the player's own loses against it; else NONE.
eElement BetterElement();

/// Cash for equal terms; with a better element that costs more.
int PriceOfEqualTerms();

}  // namespace FightWarning
