#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/object.h"

class InAppScreen;
class Label;

/// Counts down the offers of the store: posters tell how long theirs last, and when one is over, the open section is
/// made anew. While a popup stands over the store, that waits. It lives on the store's screen.
class OfferTimers final : public Component {
 public:
  static OfferTimers& Of(InAppScreen& screen);
  /// "07M:30S" or "01H:07M:30S". Nothing from one second after the end on: until then players read zeros.
  static std::optional<std::string> ClockText(TimeSpan left, bool hasHours);

  /// As the store writes it: "5h:20m".
  std::string TextOf(double seconds) const;
  /// Shows what `timeLeft` tells on the poster, as long as the poster lives. When it tells nothing, `end` notes that
  /// the offer is over.
  void Add(Object& poster, std::function<std::optional<std::string>()> timeLeft, std::function<void()> end);
  void LateUpdate() override;

 private:
  struct Countdown {
    Ref<Label> label;
    std::function<std::optional<std::string>()> timeLeft;
    std::function<void()> end;
  };
  std::vector<Countdown> m_countdowns;
};
