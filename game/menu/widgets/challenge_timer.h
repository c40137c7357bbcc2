#pragma once
#include "engine/core/date_time.h"
#include "engine/core/object.h"

class Label;

/// Counts down to the end of a timed challenge: in the text that the layout names for it, as the canvas kit writes
/// times, else in the first one below its object.
class ChallengeTimer final : public Component {
 public:
  /// When a challenge ends, as ticks; 0: it has no end. The challenges put their own answer in its place before `main`.
  static inline int64_t (*GetChallengeEndTimeTicks)(int id) = [](int) { return int64_t{0}; };

  void SetParameters(int id) { m_end = DateTime(GetChallengeEndTimeTicks(id)); }

  /// "01D:02H:03M:04S", as the sprite kit writes times.
  static std::string WithDays(const TimeSpan& left);

  void Describe(Members& m) override;
  void Update() override;

 private:
  Ref<Label> m_TimerTxt;
  DateTime m_end;
};
