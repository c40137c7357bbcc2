#pragma once
#include <string>

/// The events about what the player earns and spends. Nobody sends them yet: so far the screens only say where he is.
namespace PlayerWalletQVA {

inline std::string StoreQVA_ScreenName;

}  // namespace PlayerWalletQVA
