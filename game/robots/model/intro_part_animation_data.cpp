/*
 * Reads the table of intro frames once, at the first call of `Instance`, and then answers from
 * memory by the robot's name.
 */
#include "game/robots/model/intro_part_animation_data.h"

#include "engine/content/text_file.h"
#include "engine/core/log.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "HalvaneGamesData/game_variable_api_files/cdn_files/game_modes/IntroFrameData.txt";
constexpr std::string_view kEnding = "_intro";

}  // namespace

const IntroPartAnimationData& IntroPartAnimationData::Instance() {
  static const IntroPartAnimationData instance;
  return instance;
}

IntroPartAnimationData::IntroPartAnimationData() {
  const auto text = LoadText(kTable);
  if (!text) LogError("Couldn't load file at {}", kTable);
  ReadTable(kTable, text.value_or(""), [this](const TableLine& line) {
    // If a name comes twice, the later line replaces the earlier one.
    introFrames[line.Text(0)] = {line.Int(1), line.Int(2), line.Int(3)};
  });
}

IntroPartAnimationData::FrameData IntroPartAnimationData::GetFrameData(std::string animationName) const {
  // Takes out every "_intro", so "vantor_intro" and "vantor" find the same entry. It ends because
  // each round shortens the name.
  for (size_t at; (at = animationName.find(kEnding)) != std::string::npos;) animationName.erase(at, kEnding.size());
  const auto found = introFrames.find(animationName);
  if (found != introFrames.end()) return found->second;
  LogError("Cannot find frame data for intro animation effects for {} in {}", animationName, kTable);
  // The defaults of `FrameData`: start 0, end 10, freeze 10.
  return {};
}
