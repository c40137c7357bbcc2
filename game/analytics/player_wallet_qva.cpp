#include "game/analytics/player_wallet_qva.h"

namespace {

std::string s_storeScreenName, s_upgradeScreenName;

void Visit(std::string& name, const std::string& screen) {
  name = screen;
  PlayerWalletQVA::OnVisitingSection(screen);
}

}  // namespace

const std::string& PlayerWalletQVA::StoreQVA_ScreenName() { return s_storeScreenName; }
void PlayerWalletQVA::SetStoreQVA_ScreenName(const std::string& screen) { Visit(s_storeScreenName, screen); }
const std::string& PlayerWalletQVA::UpgradeQVA_ScreenName() { return s_upgradeScreenName; }
void PlayerWalletQVA::SetUpgradeQVA_ScreenName(const std::string& screen) { Visit(s_upgradeScreenName, screen); }
