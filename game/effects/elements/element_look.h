#pragma once
#include <vector>

#include "game/state/game_enums.h"

/// What turns a part of a robot into fire, ice and so on: the robots' shader has a keyword for each, and process-wide
/// textures and amounts, see content/shaders/elements.glsl.
struct ElementLook {
  struct Cover {
    const char* shaderName;
    const char* path;
  };
  eElement element;
  const char* keyword;
  const char* amount;  ///< the shader's value that grows from 0 to 1
  const char* particles;
  std::vector<Cover> pictures;

  /// Throws std::out_of_range for what is no element.
  static const ElementLook& Of(eElement element);
  static const std::vector<ElementLook>& All();
};
