#pragma once
#include "engine/core/object.h"

/// Chooses the picture's quality for this phone. It stands on cameras and in the game's first scene, so that it runs
/// before any camera effect starts; the first one does the work.
class QualityCheck final : public Component {
 public:
  void Created() override;
};
