#pragma once
#include "engine/core/object.h"

struct PartKey;

/// Shows a part in 3D within its own widget, over the sprite kit's screens: it turns slowly before a camera of its own.
/// The camera stands aside while popups are open.
class CraftingPreview final : public Component {
 public:
  /// Null: nothing. A part that has no model leaves the place empty.
  void Show(const PartKey* part);

  void LateUpdate() override;
  void Disabled() override;
  void Destroyed() override;

 private:
  void FillView();

  Ref<Object> m_stage;  // with camera and turntable; made for the first part
  bool m_isShown = false;
};
