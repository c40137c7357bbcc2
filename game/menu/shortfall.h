#pragma once
#include <functional>
#include <string>

#include "engine/core/enum_names.h"

/// What the player can be short of, as the small store knows it.
NAMED_ENUM(eStoreType, COIN = 1, CASH)

/// What every screen does when the player can't pay for something there.
namespace Shortfall {

/// Opens the small store over the screen, which sells just what is missing. When it has nothing for so much, the player
/// is asked whether he wants to go to the large one. `screen` and `item` tell analytics what the money is wanted for.
void Show(eStoreType currency, int missing, const std::string& screen, const std::string& item);

/// Only asks. `onAnswer` runs before he leaves, so a popup can close or come back.
void AskForStore(eStoreType currency, std::function<void(bool isLeaving)> onAnswer = nullptr);

/// The small store puts itself in place here before `main`. False: it has nothing for that.
inline bool (*OpenMinistore)(eStoreType currency, int missing, const std::string& screen, const std::string& item) =
    [](eStoreType, int, const std::string&, const std::string&) { return false; };

}  // namespace Shortfall
