#pragma once

/// Weak devices render fewer pixels than their screen has. This phone is a strong one: it renders all of them.
namespace ResolutionManager {

inline void SetLowResolution() {}

}  // namespace ResolutionManager
