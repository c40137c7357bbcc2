#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/reports/payment.h"
#include "game/reports/wallet_words.h"

/// What the player pays around his fights, or gets for a video in place of money: then nothing is paid. Whoever sells
/// something calls one of these right after taking the money. The shops of the garage and the offers make their events
/// themselves, with `Payment::WalletEvent`.
namespace PlayerWalletQVA {

/// A robot or part, at the place where the player fights now, or on a screen.
void SendMaterialBuyQVA(const Payment& paid, const RewardItem& bought);
void SendMaterialBuyQVA(const Payment& paid, const RewardItem& bought, const std::string& screen);
/// What the player changes on his selected robot: "Paint", and "base_metallic" or what else he has bought for it.
QVAEvent EditEvent(const Payment& paid, const std::string& what, const std::string& item);

/// A boost, mod, potion or enhancer for the next fight.
void SendBoostModEnhancerSinkQVA(const std::string& type, const std::string& name, const Payment& paid);
/// As much strength as the opponent has, for one fight.
void SendEqualizeQVA(const Payment& paid);
/// Boosts for a team.
void SendTagBoost(const RosterWords& team, const std::vector<std::string>& boosts, const Payment& paid);

// Robots get well again: for cash, for points of a live event, or for a video.
inline constexpr const char* Gold_sink = "Gold_Sink";
inline constexpr const char* Milestone_red = "Milestone_Red";
inline constexpr const char* Ad = "Ad";
/// The one that fights next.
void SendHealthkitQVA(const std::string& location, const std::optional<Payment>& paid = {});
void SendTagHealthkitQVA(const std::string& location, const RosterWords& healed, bool areAll,
                         const std::optional<Payment>& paid = {});

/// Energy: "Full Charge" for cash, or `Ad`.
void SendEnergyCoreQVA(const std::string& kind, const std::optional<Payment>& paid = {});
/// The selected robot gets another element.
void SendInstantConversionQVA(eElement element, int rank, const Payment& paid);

}  // namespace PlayerWalletQVA
