#pragma once
#include "engine/content/asset.h"
#include "engine/render/color.h"

/// Colours for the developers' interface, see `DebugGui::Wear`. A file of the kind .skin has a line for each that is
/// not the usual one: "button 3c4857".
struct DebugSkin : Asset {
  Color text{0.91f, 0.93f, 0.96f, 1};
  Color panel{0.08f, 0.1f, 0.13f, 0.78f};
  Color button{0.235f, 0.28f, 0.34f, 0.92f};
  Color hovered{0.306f, 0.36f, 0.43f, 0.94f};
  Color pressed{0.94f, 0.46f, 0.1f, 1};
};
