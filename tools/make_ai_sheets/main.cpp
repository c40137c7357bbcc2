// Writes the sheets by which the computer's robots fight, from fighters.txt beside this file:
//
//     tools/build Release make_ai_sheets && build/make_ai_sheets
//
// The sheets are committed, so building and playing don't need this program. See what a change does with play_fights.
#include <fmt/format.h>

#include "engine/content/text_lines.h"
#include "engine/storage/files.h"
#include "game/fight/new_ai_settings.h"
#include "game/state/game_enums.h"

namespace {

constexpr const char* kSource = "tools/make_ai_sheets/fighters.txt";
constexpr const char* kSheets = "content/HalvaneGamesData/game_variable_api_files/cdn_files/AIConfig/";

// The columns of the sheets.
constexpr std::string_view kDecisions[] = {"light",  "heavy",    "far",    "counter",  "special", "block",
                                           "leapIn", "leapBack", "walkIn", "walkBack", "stand"};
constexpr int kSpecial = 4;
constexpr int kAttacks = 5;   // the first so many decisions are blows
constexpr int kAnswers = 45;  // in the first so many situations the other robot strikes
constexpr std::string_view kMoves[] = {
    "LeftPunch",    "RightPunch",           "LowerLeftHook",     "RightHook",      "RightLowercut",
    "LeftUppercut", "AggressiveRightPunch", "PowerfulRightHook", "DoubleUppercut", "PowerfulTurbo",
    "UpperBlock"};
constexpr size_t kLightMoves = 5;  // the first so many
constexpr size_t kBlows = 10;
constexpr int kLevels = NewAISettings::MAX_SMART_LEVEL;

using Weights = std::vector<double>;

/// "light 30 block 70"
Weights ReadWeights(Words& words, std::span<const std::string_view> columns) {
  Weights weights(columns.size());
  while (!words.IsEmpty()) {
    const std::string name = words.Next("name");
    const auto column = std::ranges::find(columns, name);
    if (column == columns.end()) throw std::runtime_error("\"" + name + "\" is unknown here");
    weights[static_cast<size_t>(column - columns.begin())] = words.Number("percentage");
  }
  return weights;
}

/// Whole percentages that make exactly 100.
std::string Row(const Weights& weights) {
  const double sum = std::accumulate(weights.begin(), weights.end(), 0.0);
  std::string row;
  double exact = 0;
  int written = 0;
  for (const double weight : weights) {
    exact += weight / sum * 100;
    const int percent = static_cast<int>(std::lround(exact)) - written;
    written += percent;
    row += (row.empty() ? "" : ",") + std::to_string(percent);
  }
  return row;
}

/// A table that differs between dull and smart fighters.
struct Thought {
  Weights dull;
  Weights smart;
  Weights At(double wits) const {
    Weights weights;
    for (size_t i = 0; i < dull.size(); ++i) weights.push_back(std::lerp(dull[i], smart[i], wits));
    return weights;
  }
};

struct Fighter {
  std::string name;
  double wits[2];
  double attacks[2];
  double answers[2];
  double decides;
  std::string blocks, stands, backsOff, patience, ripsOff;

  double Wits(int level) const { return std::lerp(wits[0], wits[1], level / (kLevels - 1.0)); }
};

struct Source {
  std::map<int, Thought> situations;
  std::map<std::string, Weights> attacks;
  std::map<std::pair<std::string, std::string>, Weights> combos;
  std::map<std::string, Thought> counters;
  std::vector<Fighter> fighters;

  void Read(const std::string& line) {
    Words words(line);
    const std::string kind = words.Next("kind of line");
    if (kind == "situation") {
      Thought& thought = situations[static_cast<int>(words.Number("row"))];
      ReadThought(thought, words, kDecisions);
    } else if (kind == "counter") {
      Thought& thought = counters[words.Next("kind of blow")];
      ReadThought(thought, words, kMoves);
    } else if (kind == "attack") {
      Weights& weights = attacks[words.Next("kind of blow")];
      weights = ReadWeights(words, std::span(kMoves).first(kBlows));
    } else if (kind == "combo") {
      const std::string blow = words.Next("kind of blow"), previous = words.Next("blow before");
      combos[{blow, previous}] = ReadWeights(words, std::span(kMoves).first(kBlows));
    } else if (kind == "fighter") {
      ReadFighter(words);
    } else {
      throw std::runtime_error("\"" + kind + "\" is no kind of line");
    }
  }

 private:
  static void ReadThought(Thought& thought, Words& words, std::span<const std::string_view> columns) {
    const std::string who = words.Next("dull or smart");
    (who == "smart" ? thought.smart : thought.dull) = ReadWeights(words, columns);
  }
  void ReadFighter(Words& words) {
    const auto numbers = [&words](const char* name, int count) {
      if (!words.Take(name)) throw std::runtime_error(fmt::format("{} expected", name));
      std::string text;
      for (int i = 0; i < count; ++i) text += (i ? "," : "") + words.Next("number");
      return text;
    };
    const auto pair = [&](const char* name, double(&values)[2]) {
      if (!words.Take(name)) throw std::runtime_error(fmt::format("{} expected", name));
      for (double& value : values) value = words.Number("number");
    };
    Fighter fighter{.name = words.Next("sheet")};
    pair("wits", fighter.wits);
    pair("attacks", fighter.attacks);
    pair("answers", fighter.answers);
    fighter.decides = std::stod(numbers("decides", 1));
    fighter.blocks = numbers("blocks", 2);
    fighter.stands = numbers("stands", 2);
    fighter.backsOff = numbers("backsOff", 2);
    fighter.patience = numbers("patience", 2);
    fighter.ripsOff = numbers("ripsOff", 5);
    fighters.push_back(std::move(fighter));
  }
};

class Sheet {
 public:
  Sheet(const Source& source, const Fighter& fighter) : m_source(source), m_fighter(fighter) {
    for (const int mode : {0, 1}) {  // aggressive, defensive
      for (const bool canPaySpecial : {false, true}) {
        WriteDecisions(fighter.attacks[mode], fighter.answers[mode], canPaySpecial);
      }
    }
    // Distances in centimetres: as near as it goes, and up to where it strikes short and long blows. Those would reach
    // a little further, but not a robot that steps back meanwhile, whose own blow would then find it open.
    for (const int distance : {150, 215, 250}) Line(std::to_string(distance));
    Line(fmt::format("{}", fighter.decides));
    Line("0.02,0.05");
    for (const std::string& seconds : {fighter.blocks, fighter.stands, fighter.backsOff}) Line(seconds);
    Line("170");  // percent of the least distance: it walks no further away
    Line(fighter.patience);
    for (const char* kind : {"light", "heavy", "far"}) Line(Row(source.attacks.at(kind)));
    WriteCounters();
    for (const char* kind : {"light", "heavy"}) {
      for (const std::string_view previous : std::span(kMoves).first(kBlows)) {
        Line(Row(source.combos.at({kind, std::string(previous)})));
      }
    }
    Line(fighter.ripsOff);
  }
  const std::string& Text() const { return m_text; }

 private:
  void Line(const std::string& line) { m_text += line + "\n"; }

  void WriteDecisions(double attacks, double answers, bool canPaySpecial) {
    for (const auto& [row, thought] : m_source.situations) {
      const double blows = row < kAnswers ? attacks * answers : attacks;
      for (int level = 0; level < kLevels; ++level) {
        Weights weights = thought.At(m_fighter.Wits(level));
        if (!canPaySpecial) weights[kSpecial] = 0;
        for (size_t i = 0; i < kAttacks; ++i) weights[i] *= blows;
        Line(Row(weights));
      }
    }
  }
  void WriteCounters() {
    for (size_t move = 0; move < std::size(kMoves); ++move) {
      const char* kind = move < kLightMoves ? "light" : move < kBlows ? "heavy" : "block";
      for (int level = 0; level < kLevels; ++level) {
        Line(Row(m_source.counters.at(kind).At(m_fighter.Wits(level))));
      }
    }
  }

  const Source& m_source;
  const Fighter& m_fighter;
  std::string m_text;
};

}  // namespace

int main() {
  Source source;
  ReadLines({kSource, ReadFile(kSource).value_or("")}, [&](const std::string& line) { source.Read(line); });
  for (const Fighter& fighter : source.fighters) {
    std::ofstream file(kSheets + fighter.name + ".txt");
    if (!file) throw std::runtime_error("start this in the project's root");
    file << Sheet(source, fighter).Text();
  }
}
