#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "engine/ui/label.h"
#include "game/plugins/notifications/qv_push_notification.h"

/// Starts the plugin layer and shows what the game gets from it: tables, prices, a notification that was opened while
/// the game was in the background, gifts and news. The scene is `./run --scene plugins`.
class PluginsShow final : public Component {
 public:
  void Start() override;

 private:
  Routine Show();
  void OnNotificationOpened(const std::vector<PushNotificationData>& opened);
  void AddFacts();
  void Add(const std::string& line);

  Child<Label> m_facts{this, "facts"};
  std::string m_text;
};
