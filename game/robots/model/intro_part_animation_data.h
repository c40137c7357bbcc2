#pragma once
#include <map>
#include <string>

/// During which frames of their intros robots put on their parts, from game_modes/IntroFrameData.txt. This table is
/// read from the game's own files only. Main thread only.
class IntroPartAnimationData {
 public:
  struct FrameData {
    int startFrame = 0;
    int endFrame = 10;
    int freezeFrame = 10;
  };

  static const IntroPartAnimationData& Instance();

  /// Of "vantor_intro" or "vantor"; the usual frames for an unknown one.
  FrameData GetFrameData(std::string animationName) const;

 private:
  IntroPartAnimationData();
  std::map<std::string, FrameData> introFrames;  // by names without "_intro"
};
