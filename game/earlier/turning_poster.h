#pragma once
#include "engine/core/object.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"

/// A poster of the store that tells on its back what it sells: a tap on its picture turns it round, the next one back.
class TurningPoster final : public Component {
 public:
  static void Make(Object& poster, const std::string& text);

  void Update() override;

 private:
  void Turn();

  float m_way = 1;      // of the turn, which is over at 1
  TapBlock m_tapBlock;  // until then; it goes with the poster
  Ref<Object> m_back;
};
