#pragma once
#include <string>

#include "engine/core/enum_names.h"

NAMED_ENUM(ProgressBarPosition, RIGHT_TOP, RIGHT_BOTTOM, LEFT_TOP, LEFT_BOTTOM, CENTER)

/// Old plugins name it, but nothing was ever in it.
struct ProgressBarNative {};

/// What the phone's two busy indicators, the spinner and the film, have in common: one Java class each, and the place
/// where it was last shown. Platforms without them get log lines.
class NativeProgressBar {
 public:
  explicit NativeProgressBar(const char* javaClass) : m_javaClass(javaClass) {}

  void SetPlace(ProgressBarPosition position, int padding);
  void Show() const;
  void Hide() const;
  bool HasImages() const;
  /// Below the streaming folder.
  static std::string GetImagePath(const std::string& imageName);

 private:
  const char* m_javaClass;
  std::string m_position;
  int m_padding = 0;
};
