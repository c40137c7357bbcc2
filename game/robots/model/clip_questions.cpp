// Which clips the robots ask for. A robot whose clip is missing just stands there, so the content check looks for all.
#include "engine/animation/clip.h"
#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "game/robots/model/intro_part_animation_data.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kPaths[] = {
    "robots/animation/basic/{figure}@{basic}",
    "robots/animation/action/{figure}@{light}",
    "robots/animation/action/robot@{heavy}",
    "robots/animation/action/unique_heavy_moves/{seller}/{seller}@{heavy}",
    "robots/animation/reaction/{figure}@{light}reaction",
    "robots/animation/reaction/{figure}@{heavy}reaction",
    "robots/animation/reaction/{figure}@knockdown",
    "robots_ab/{robot}/animation/taunt/robot@infighttaunt",
    "robots_ab/{robot}/animation/unique/robot@{robot}_{unique}",
    "robots_ab/zozav/animation/unique/zozav@zozav_{unique}",
    "robots_ab/tundrel/animation/unique/tundrel@tundrel_{unique}",
    "robots_ab/{robot}/animation/uniquereaction/{figure}@{robot}_{special}reaction",
    "robots_ab/{robot}/animation/uniquereaction/{figure}@{robot}_ripoffreaction",
    "robots_ab/{robot}/animation/uniqueblockreaction/robot@{robot}_{special}blockreaction",
    "robots/animation/prefight/{figure}@{show}",
    "robots/animation/victory_animations/{tier}/robot@victory",
    "robots/animation/victory_animations/{filmed_winner}/spcam@victory1_{shot}",
    "robots/animation/ftue_specific/robot@vantor_ftui",
    "robots/animation/ftue_specific/robot@kordath_ftui",
    "robots/animation/snapshot/robot@stance",
    "byor/animation/robot@byorinstance",
};

/// What the places in the paths stand for, beside those that come from tables.
const std::map<std::string_view, std::string_view> kWords{
    {"{figure}", "robot zozav tundrel"},  // these two ask for clips of their own name
    {"{seller}", "hexley vantor grimbolt kordath zozav tundrel"},
    {"{special}", "specialmove1 specialmove2 specialmove3"},
    {"{unique}",
     "intro win specialmove1 specialmove1fail specialmove2 specialmove2fail specialmove3 specialmove3fail ripoff "
     "ripofffail"},
    {"{tier}", "tier0 tier1 tier2 tier3 tier4"},
    {"{filmed_winner}", "tier0 tier1 tier2 tier3 tier4 tundrel"},
    {"{shot}", "1 2 3 4"},
    {"{filmed}", "intro win specialmove1 specialmove2 specialmove3 ripoff"},
};

/// The first column of a table in config/animation/.
std::vector<std::string> FirstColumn(const std::string& table) {
  std::vector<std::string> words;
  const std::string path = "config/animation/" + table;
  ReadTable(path, [&](const TableLine& line) { words.push_back(line.Text(0)); });
  return words;
}

std::vector<std::string> WordsFor(const std::string& place) {
  std::vector<std::string> words;
  if (place == "{robot}") {
    CRobotsInfo::Instance().LoadNow();
    for (const auto& [robot, info] : CRobotsInfo::Instance().m_robot_info) words.push_back(robot);
  } else if (place == "{basic}") {
    words = FirstColumn("basic.txt");
  } else if (place == "{show}") {
    words = FirstColumn("prefight.txt");
  } else if (place == "{light}" || place == "{heavy}") {
    words = FirstColumn("actions.txt");
    std::erase_if(
        words, [&](const std::string& move) { return RobotConfig::IsUniqueHeavyMove(move) != (place == "{heavy}"); });
  } else {
    words = Globals::Split(kWords.at(place), ' ');
  }
  return words;
}

/// Calls `ask` with each text that the places can be filled to.
void ForAll(const std::string& text, const std::function<void(const std::string&)>& ask) {
  const size_t open = text.find('{');
  if (open == text.npos) return ask(text);
  const std::string place = text.substr(open, text.find('}') + 1 - open);
  for (const std::string& word : WordsFor(place)) {
    std::string filled = text;
    for (size_t at; (at = filled.find(place)) != filled.npos;) filled.replace(at, place.size(), word);
    ForAll(filled, ask);
  }
}

/// One complaint is enough for a robot that has no clips and doesn't say whose it uses.
bool HasClips(const std::string& robot) {
  return LoadAsset<ClipHolder>(fmt::format("robots_ab/{0}/animation/unique/robot@{0}_intro", robot)) != nullptr;
}

const ContentQuestions s_moves([](ContentCheck& check) {
  std::vector<std::string> bare;  // their folders
  for (const std::string& robot : WordsFor("{robot}")) {
    if (HasClips(robot)) continue;
    check.Complain("no line says whose clips " + robot + " uses", {"robots/animation/sets.txt", 0});
    bare.push_back("robots_ab/" + robot + "/");
  }
  for (const std::string path : kPaths) {
    ForAll(path, [&](const std::string& filled) {
      const bool isBare = std::ranges::any_of(bare, [&](const std::string& own) { return filled.starts_with(own); });
      if (!isBare) check.WantsAsset<ClipHolder>(filled, {path, 0});
    });
  }
});

const ContentQuestions s_intros([](ContentCheck& check) {
  check.Listen([] {
    ForAll("{robot}_intro", [](const std::string& intro) { IntroPartAnimationData::Instance().GetFrameData(intro); });
  });
});

const ContentQuestions s_showEvents([](ContentCheck& check) {
  const std::string table = "config/animation/prefight.txt";
  ReadTable(table, [&](const TableLine& line) {
    if (line.Count() > 1 && !IsOperation(line.Text(1))) {
      check.Complain("nothing has an operation " + line.Text(1), {table, line.Number()});
    }
  });
});

/// The special camera films each of a robot's great moments with the clips that this table names.
const ContentQuestions s_cameras([](ContentCheck& check) {
  const std::string table = "data/special_camera_data/spcam_animfile.txt";
  ReadTable(table, LoadText(table).value_or(""), [&](const TableLine& line) {
    const std::string& moment = line.Text(0);
    const ContentCheck::Place place(table, line.Number());
    check.Defines("filmed moment", moment, place);
    const std::string robot = moment.substr(0, moment.find('_'));
    if (!HasClips(robot)) return;
    const std::string folder = "robots_ab/" + robot + "/animation/specialcamera/";
    for (size_t column = 1; column < line.Count(); ++column) {
      check.WantsAsset<ClipHolder>(folder + "spcam@" + line.Text(column), place);
      check.WantsAsset<ClipHolder>(folder + "spcam_opp@" + line.Text(column), place);
    }
  });
  ForAll("{robot}_{filmed}", [&](const std::string& moment) {
    check.Wants("filmed moment", moment, {"tools/make_robot_tables", 0});
  });
});

}  // namespace
