#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <optional>
#include <string_view>

#include "game/state/game_enums.h"

/// Where the stick and the buttons of a fight lie in each of the layouts between which the player chooses, from
/// data/control_layouts/control_positions. Read once.
class ControlConfigInfo {
 public:
  /// In units of the sprite kit, from the lower corner of the screen on the control's side.
  struct ControlConfigData {
    glm::vec2 AnalogControlPos{0};
    glm::vec2 LPControlPos{0};  ///< light punch
    glm::vec2 HPControlPos{0};  ///< heavy punch
    glm::vec2 BlockControlPos{0};
    glm::vec2 SPControlPos{0};  ///< special move
    glm::vec2 BuffButtonPos{0};
  };

  static const ControlConfigInfo& Instance();
  explicit ControlConfigInfo(std::string_view table);

  /// Those of the first layout for one that the table lacks, or that is none.
  const ControlConfigData& Get(eButtonConfig layout) const;
  /// The groups of controls change sides, and each position is mirrored.
  static bool IsMirrored(eButtonConfig layout) { return layout > eButtonConfig::CONFIG_3; }

 private:
  std::array<std::optional<ControlConfigData>, 6> m_layouts;
};
