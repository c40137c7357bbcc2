#pragma once
#include <vector>

#include "engine/core/component.h"

class AlphaTweener;

/// Shows the items of a row in turn, each fading into the next one. The items' tweeners must run from 1 to 0: forward
/// hides an item.
class TweenSwitcher final : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  std::vector<Ref<AlphaTweener>> twnArr;
  float switchTime = 10;  // seconds
  float tempSwichTime = 10;
  size_t indexPlayforward = 0;
};
