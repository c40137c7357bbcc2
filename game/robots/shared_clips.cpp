// Clips that follow from others, so that no robot needs files for moves that are not its own:
//
//   robots_ab/hexley/animation/unique/robot@hexley_win    hexley moves like vantor, only faster (sets.txt)
//   robots/animation/basic/zozav@stance                   zozav wants files of its own name, but has the usual bones
//   robots/animation/basic/tundrel@stance                 tundrel moves like the others, on a skeleton of its own
//   .../specialcamera/spcam_opp@finisher                  the opponent's camera stands on the other side
#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"

namespace {

struct Likeness {
  std::string robot;
  double speed;  // percent
};

/// Robots without clips of their own, and whose they use.
const std::map<std::string, Likeness>& Sets() {
  static const auto sets = [] {
    const std::string path = "robots/animation/sets.txt";
    std::map<std::string, Likeness> read;
    ReadLines({path, ContentFiles::Read(path).value_or("")}, [&](const std::string& line) {
      Words words(line);
      const std::string robot = words.Next("a robot");
      const std::string model = words.Next("the robot whose clips it uses");
      read[robot] = {model, words.Percent("the speed")};
    });
    return read;
  }();
  return sets;
}

std::optional<std::string> Like(const std::string& path, const std::string& change) {
  if (!ContentFiles::Find(path, {".clip"})) return std::nullopt;
  return fmt::format("like {} {}\n", path, change);
}

std::optional<std::string> MakeClip(const std::string& path) {
  if (!path.ends_with(".clip")) return std::nullopt;
  const size_t name = path.rfind('/') + 1;
  const size_t at = path.find('@', name);
  if (at == path.npos) return std::nullopt;
  const std::string folder = path.substr(0, name);
  const std::string figure = path.substr(name, at - name);
  const std::string clip = path.substr(at);
  if (figure == "zozav") return Like(folder + "robot" + clip, "");
  if (figure == "tundrel") return Like(folder + "robot" + clip, "\nposes robots/animation/tundrel");
  if (figure == "spcam_opp") return Like(folder + "spcam" + clip, "mirrored");

  constexpr std::string_view kRobots = "robots_ab/";
  if (!path.starts_with(kRobots)) return std::nullopt;
  const std::string robot = path.substr(kRobots.size(), path.find('/', kRobots.size()) - kRobots.size());
  const auto set = Sets().find(robot);
  if (set == Sets().end()) return std::nullopt;
  std::string other = path;
  for (size_t i = 0; (i = other.find(robot, i)) != other.npos; i += set->second.robot.size()) {
    other.replace(i, robot.size(), set->second.robot);
  }
  return Like(other, fmt::format("{}%", set->second.speed));
}

const bool s_maker = [] {
  ContentFiles::AddMaker(&MakeClip);
  return true;
}();

}  // namespace
