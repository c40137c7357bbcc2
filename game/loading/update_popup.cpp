#include "game/loading/update_popup.h"

#include "engine/app/program.h"
#include "engine/ui/controls/button.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/plugins/game_update/qv_game_update_manager.h"
#include "game/state/save/player_pref_data.h"

namespace {

const RegisterComponent<UpdatePopup> s_class;

/// Of the reminder button.
enum { kForget, kRemind };

void SendEvent(const char* what) { TolmarMobileAnalyticsManager::getInstance().SendEvent("New_Update", what); }

}  // namespace

void UpdatePopup::Created() {
  const auto onClick = [this](const char* name, std::function<void()> action) {
    object->Need<Button>(name).clicked.Add([action = std::move(action)](Control&) { action(); });
  };
  // The popup stays behind the store.
  onClick("update_button", [] {
    SendEvent("Update");
    QVGameUpdateManager::OpenAppStore();
  });
  onClick("force_update_ok_button", [] {
    SendEvent("Ok");
    QVGameUpdateManager::OpenAppStore();
  });
  onClick("skip_button", [this] {
    SendEvent("Skip");
    Skip();
  });
  onClick("exit_button", [] {
    SendEvent("Exit");
    Program::Quit();
  });
  m_objReminderButton->changed.Add([this](Control&) {
    if (m_objReminderButton->StateNumber() == kForget) SendEvent("RememberMe");
  });
}

void UpdatePopup::Show(const GameUpdateConfigData& update, std::function<void()> onSkipped) {
  m_onSkipped = std::move(onSkipped);
  object->SetActive(true);
  m_optional->SetActive(!update.IsForceUpdate);
  m_forced->SetActive(update.IsForceUpdate);
  m_objReminderButton->SetStateNumber(kRemind);
}

void UpdatePopup::HandleBackKey() { m_optional->IsActive() ? Skip() : Program::Quit(); }

void UpdatePopup::Skip() {
  if (m_objReminderButton->StateNumber() == kForget) {
    PlayerPrefData::SaveCurrentGameVersion(QVGameUpdateManager::configData->NewVersion);
  }
  object->SetActive(false);
  m_onSkipped();
}
