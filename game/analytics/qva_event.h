#pragma once
#include <initializer_list>
#include <string>
#include <vector>

/// An event of the game with numbered slots: `QVAEvent("Wallet", 25).SetParameter(0, "Reward").SendEvent()`. The
/// reports on the other side know the slots by their places. (The plugins have events of their own,
/// QVPlugins::QVA::QVAEvent.)
class QVAEvent {
 public:
  /// Has slots from 0 to `parameterCount`, all empty.
  QVAEvent(std::string name, int parameterCount);

  /// A slot that the event lacks is ignored.
  QVAEvent& SetParameter(int index, std::string value);
  /// This slot and those behind it.
  QVAEvent& SetParameters(int first, std::initializer_list<std::string> values);
  void SetEventName(std::string eventName) { name = std::move(eventName); }
  /// All slots, each followed by ";". One within a slot becomes a comma, so that all others stay in their places.
  std::string GetSubEvent() const;
  void SendEvent() const;

 private:
  std::string name;
  std::vector<std::string> parametericValues;
};
