#pragma once
#include <array>
#include <string>

#include "engine/core/routine.h"

class Members;

/// The game's analytics have an event of the same name.
namespace QVPlugins::QVA {

/// All that an event says. `QVAEvent` is the one that can be sent.
class QVAEventBase {
 public:
  QVAEventBase();
  virtual ~QVAEventBase() = default;

  std::string name;
  std::string subEvent;
  std::string param_1, param_2, param_3, param_4, param_5, param_6, param_7, param_8, param_9, param_10, param_11,
      param_12, param_13, param_14, param_15, param_16, param_17, param_18, param_19, param_20, param_21, param_22,
      param_23, param_24, param_25;
  std::string accountBalance;
  std::string currencyName;
  std::string currencyValue;
  std::string networkState;  ///< "online" or "offline" when the event was made; it stays here
  void Describe(Members& m);

  /// Puts the sub-event together, and sends nothing.
  virtual void Send() { AppendSemiColonsInSubEvent(); }
  /// The sub-event and all parameters, with ";" between them: 25 of them, however few are filled.
  std::string AppendSemiColonsInSubEvent();
  /// For logs, with the sub-event as it was put together last.
  std::string ToString() const;
  std::string ToJsonString() const;

 protected:
  std::array<std::string*, 25> Parameters();

 private:
  std::string subEventName;
};

/// An event that the plugins and the store send to the maker's analytics by themselves:
///
///     QVPlugins::QVA::QVAEvent event;
///     event.name = "Player_Data";
///     event.param_1 = QVCountryUtil::GetCountry();
///     event.Send();
class QVAEvent : public QVAEventBase {
 public:
  void Send() override;

  /// Notes the device's id half a second from now, and reports when it is a new one. Main thread only.
  static Task SendDeviceIdChangedQVAEvent();
  static bool IsDeviceIdChanged();
  static bool IsDeviceIdSavedInPref();
};

}  // namespace QVPlugins::QVA
