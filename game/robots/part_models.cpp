// Single parts of robots, for those that the player builds: "robots_ab/vantor2/byor_parts/prefabs/vantor2_l_hands" is
// the left arm of vantor in its gold look. No such files exist. They follow from the robot's own model: the same shapes
// on the common frame, with the league's colour as second paint.
#include <regex>

#include "engine/content/content_files.h"
#include "game/robots/body_pieces.h"
#include "game/state/game_enums.h"
#include "game/state/labels/globals_text.h"

namespace {

// Silver, gold and platinum; bronze parts keep the robot's own colours.
constexpr std::string_view kLeagueColors[] = {"b9c4d0", "f0c24b", "8fe3ea"};

std::optional<std::string> MakePart(const std::string& path) {
  static const std::regex kPath(R"(robots_ab/([a-z_]+)([123]?)/byor_parts/(?:prefabs|fbx)/([a-z_123]+)\.model)");
  std::smatch match;
  if (!std::regex_match(path, match, kPath)) return std::nullopt;
  const std::string robot = match[1], league = match[2], file = match[3];
  const std::string model = "robots_ab/" + robot + "/fbx/" + robot;
  for (size_t part = 0; part < kBodyPieces.size(); ++part) {
    const std::string word = Globals::ToLower(NameOf(static_cast<eBodyPartType>(part)));
    if (file != robot + league + "_" + word || !ContentFiles::Find(model, {".model"})) continue;
    // What is said first holds against the robot's own file.
    std::string text = fmt::format("name {}\nsize k 1\nsize h 1\n", robot + league);
    if (!league.empty()) text += fmt::format("color B {}\n", kLeagueColors[static_cast<size_t>(league[0] - '1')]);
    return text + fmt::format("use {}\nkeep {}\n", model, kBodyPieces[part]);
  }
  return std::nullopt;
}

const bool s_maker = [] {
  ContentFiles::AddMaker(&MakePart);
  return true;
}();

}  // namespace
