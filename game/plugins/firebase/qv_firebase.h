#pragma once
#include <optional>
#include <string>

#include "engine/core/routine.h"

namespace QVPlugins {

/// Starts the platform behind messages and remote configuration, and tells whether it is there: those who read remote
/// values ask first. Main thread only.
class QVFirebase {
 public:
  static QVFirebase& Instance();

  /// Begins to start it, and returns at once. The task ends when all is settled, also for the worse.
  Task Initialize(bool shouldAutoCollectionEnabled);
  bool IsReadyToUse() const { return m_isReadyToUse; }
  /// Nothing until the start has read it.
  const std::optional<std::string>& FirebaseInstallationId() const { return m_installationId; }

 private:
  QVFirebase();
  static Task Start(bool shouldAutoCollectionEnabled);

  bool m_isReadyToUse = false;
  std::optional<std::string> m_installationId;
};

}  // namespace QVPlugins
