#include "device/phone.h"

#include <fmt/format.h>
#include <unistd.h>

#include "device/later.h"
#include "device/phone_memory.h"
#include "engine/app/platform.h"
#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"
#include "engine/core/log.h"
#include "engine/core/workers.h"
#include "engine/core/world.h"

namespace {

void StartAgain() {
  std::ifstream commandLine("/proc/self/cmdline");
  const std::string options(std::istreambuf_iterator<char>(commandLine), {});
  std::vector<char*> arguments;
  for (size_t at = 0; at < options.size(); at = options.find('\0', at) + 1) {
    arguments.push_back(const_cast<char*>(options.data() + at));
  }
  arguments.push_back(nullptr);
  execv("/proc/self/exe", arguments.data());
  LogError("The app can't start again: {}", std::strerror(errno));
}

}  // namespace

std::string Phone::AndroidId() { return RememberedId("android_id", {16}); }
std::string Phone::AdvertisingId() { return RememberedId("advertising_id", {8, 4, 4, 4, 12}); }

int Phone::AppVersionCode() {
  int code = 0;
  std::istringstream version(Platform::kBuildVersion);
  for (std::string number; std::getline(version, number, '.');) code = code * 1000 + std::stoi(number);
  return code;
}

std::optional<std::string> Phone::AppMetaData(std::string_view name) {
  std::optional<std::string> value;
  const std::string path = "data/app_meta_data.txt";
  ReadLines({path, ContentFiles::Read(path).value_or("")}, [&](const std::string& line) {
    Words words(line);
    if (words.Next("a name") == name) value = words.Rest();
  });
  return value;
}

std::string_view Phone::LanguageCode(std::string_view language) {
  static constexpr std::pair<std::string_view, std::string_view> kCodes[] = {
      {"Spanish", "es"}, {"Italian", "it"},  {"French", "fr"}, {"German", "de"},  {"Portuguese", "pt"},
      {"Chinese", "zh"}, {"Japanese", "ja"}, {"Korean", "ko"}, {"Russian", "ru"},
  };
  for (const auto& [name, code] : kCodes) {
    if (name == language) return code;
  }
  return "en";
}

void Phone::RestartApp() {
  InLaterFrame([] {
    World::Get().Quit();
    Preferences::Shared().Save();
    PhoneMemory().Save();
    EndWorkers();
    StartAgain();
  });
}
