#pragma once
#include "game/state/game_enums.h"

class Object;

/// The pictures of the loading screens: "menuprefabs/loading/loading3" for LOADING3, and "default_loading". Three of
/// them also show what parts, robots and elements are worth today.
namespace LoadingArt {

/// A copy with its texts and numbers, or nothing when that kind has no picture.
Object* Make(eLoadingType loadingType, Object* parent);
Object* MakeDefault(Object* parent);

}  // namespace LoadingArt
