#include "engine/app/options.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/app/platform.h"

namespace {

template <class Number>
Number ReadNumber(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size() || number < 0) {
    throw BadOption(fmt::format("\"{}\" is not a number", text));
  }
  return number;
}

Options::Tap ReadTap(std::string_view text) {
  const size_t at = text.rfind('@');
  if (at == text.npos || at == 0) throw BadOption(fmt::format("\"{}\" lacks a place or a time", text));
  Options::Tap tap;
  tap.time = ReadNumber<double>(text.substr(at + 1));
  const std::string_view place = text.substr(0, at);
  const size_t comma = place.find(',');
  if (comma == place.npos) {
    tap.widget = place;
  } else {
    tap.pixel = {ReadNumber<float>(place.substr(0, comma)), ReadNumber<float>(place.substr(comma + 1))};
  }
  return tap;
}

glm::ivec2 ReadSize(std::string_view text) {
  const size_t by = text.find('x');
  if (by == text.npos) throw BadOption(fmt::format("\"{}\" is no size, e.g. 1024x768", text));
  const glm::ivec2 size(ReadNumber<int>(text.substr(0, by)), ReadNumber<int>(text.substr(by + 1)));
  if (std::min(size.x, size.y) < 64 || std::max(size.x, size.y) > 8192) {
    throw BadOption("each side has 64 to 8192 pixels");
  }
  return size;
}

const std::string& ReadLanguage(const std::string& name) {
  const auto& known = Platform::Languages();
  if (std::ranges::count(known, name)) return name;
  throw BadOption(fmt::format("the game speaks {}", fmt::join(known, ", ")));
}

struct Known {
  const char* name;
  const char* value;  // empty: the option takes none
  const char* help;
  void (*read)(Options&, const std::string& value);
};

const Known kKnown[] = {
    {"--scene", "NAME", "starts with this scene", [](Options& o, const std::string& v) { o.scene = v; }},
    {"--layout", "NAME", "shows this layout or template alone", [](Options& o, const std::string& v) { o.layout = v; }},
    {"--screen", "NAME", "opens this screen or popup of the menu at once; \"?\" lists them",
     [](Options& o, const std::string& v) {
       o.screen = v;
       o.offscreen |= v == "?";
     }},
    {"--offscreen", "", "needs no display and makes no sound",
     [](Options& o, const std::string&) { o.offscreen = true; }},
    {"--size", "WxH", "of the window in pixels; 1024x768 has the shape of a tablet",
     [](Options& o, const std::string& v) { o.size = ReadSize(v); }},
    {"--seconds", "N", "ends after N seconds",
     [](Options& o, const std::string& v) { o.seconds = ReadNumber<double>(v); }},
    {"--speed", "N", "runs N times as fast, in even frames; \"max\": as fast as it can",
     [](Options& o, const std::string& v) { o.speed = v == "max" ? 0 : ReadNumber<double>(v); }},
    {"--shot", "FILE.png", "writes the last frame; without --seconds that of second 1",
     [](Options& o, const std::string& v) { o.shot = v; }},
    {"--tap", "WHERE@T", "taps a widget (its name) or a pixel (X,Y) at second T; may be repeated",
     [](Options& o, const std::string& v) { o.taps.push_back(ReadTap(v)); }},
    {"--data", "DIR", "keeps saves there; without it, --scene, --screen and --layout leave the player's own alone",
     [](Options& o, const std::string& v) { o.data = v; }},
    {"--link", "URL", "as if this link of another app had opened it",
     [](Options& o, const std::string& v) { o.link = v; }},
    {"--offline", "", "plays without a network", [](Options& o, const std::string&) { o.offline = true; }},
    {"--seed", "N", "makes the same chances again",
     [](Options& o, const std::string& v) { o.seed = ReadNumber<uint64_t>(v); }},
    {"--language", "NAME", "the device's language, e.g. German",
     [](Options& o, const std::string& v) { o.language = ReadLanguage(v); }},
    {"--chip", "NAME", "the phone's graphics, which the picture follows; \"Adreno (TM) 320\" is a weak one",
     [](Options& o, const std::string& v) { o.chip = v; }},
    {"--help", "", "shows this list", [](Options& o, const std::string&) { o.help = true; }},
};

}  // namespace

Options Options::Read(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string name = arguments[i] == "-h" ? "--help" : arguments[i];
    const auto known =
        std::find_if(std::begin(kKnown), std::end(kKnown), [&](const Known& k) { return name == k.name; });
    if (known == std::end(kKnown)) throw BadOption(fmt::format("There is no option {}; --help lists them.", name));
    std::string value;
    if (*known->value) {
      if (i + 1 == arguments.size()) throw BadOption(fmt::format("{} lacks its {}.", name, known->value));
      value = arguments[++i];
    }
    try {
      known->read(options, value);
    } catch (const BadOption& error) {
      throw BadOption(fmt::format("{} {}: {}.", name, known->value, error.what()));
    }
  }
  return options;
}

std::string Options::Help() {
  std::string help;
  for (const Known& known : kKnown) {
    help += fmt::format("  {:<18} {}\n", fmt::format("{} {}", known.name, known.value), known.help);
  }
  return help;
}
