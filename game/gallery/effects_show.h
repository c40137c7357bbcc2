#pragma once
#include "engine/core/object.h"
#include "engine/ui/controls/control.h"

class Label;
class SingleMicrophoneCapture;

/// Lets developers hear every sound effect, set the volumes, record a voice and watch the widgets that move by
/// themselves. The scene is `./run --scene effects`; content/scenes/effects.xml has the widgets.
class EffectsShow final : public Component {
 public:
  void Start() override;

 private:
  void ListSounds();
  void ConnectVolumes();
  void ConnectRecorder();
  /// Starts once more what does not repeat itself.
  void PlayWidgets();
  Object& At(std::string_view name) const;

  Ref<SingleMicrophoneCapture> m_capture;
  bool m_isForward = false;
};
