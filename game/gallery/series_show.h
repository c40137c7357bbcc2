#pragma once
#include "engine/core/object.h"

/// Fills the score of a series of fights with an example.
class SeriesShow final : public Component {
 public:
  void Start() override;
};
