#pragma once
#include "engine/core/date_time.h"
#include "game/fight/perks/mod_system.h"
#include "game/reports/payment.h"

/// How the player gets a mod for a fight of his next series: the store's offers, or a card that he holds. The mod that
/// was fitted there goes to his cards. The mod store shows it. Main thread only.
namespace ModTrade {

/// When the store renews its offers the next time after `now`: it keeps to whole periods from `last` on.
DateTime NextRenewal(DateTime last, DateTime now, TimeSpan period);
/// Puts all mods back to their first prices when the time has come. Answers when it comes again.
DateTime UpdateModTimer();

bool IsLocked(const ModSlotInfo& offer);
/// What the player lacks for it, in the offer's currency; 0 when he can pay.
int MissingFor(const ModSlotInfo& offer);
/// Takes the price of the offer at that place of `m_listModSlotInfo`, which rises. The player must be able to pay.
Payment Buy(size_t offer, size_t fight);
/// False: there is no such card any more.
bool FitFromCards(const PlayerModInfo& mod, size_t fight);

}  // namespace ModTrade
