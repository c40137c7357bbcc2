// Prints what the player has saved, in the clear:
//
//     build/show_state [--watch] [DATA]
//
// DATA is the folder that the game got as `--data`. With --watch it goes on with the time of the time service and the
// changes of the network, until it is stopped.
#include <fmt/core.h>

#include "engine/core/date_time.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preference_file.h"
#include "game/state/clock/server_timer.h"
#include "game/state/internet_cheker.h"
#include "game/state/save/save_cipher.h"

namespace {

std::string TextOf(const PreferenceValue& value) {
  return std::visit([](const auto& known) { return fmt::format("{}", known); }, value);
}

void PrintSave() {
  const PreferenceValues stored = PreferenceFile(DataFolder() / "preferences.db").Load();
  std::map<std::string, std::string> saved, plain;
  for (const auto& [name, value] : stored) {
    const std::string clearName = Utility::Decrypt_Aes(name);
    if (Utility::Encrypt_Aes(clearName) == name) {
      saved[clearName] = Utility::Decrypt_Aes(TextOf(value));
    } else {
      plain[name] = TextOf(value);
    }
  }
  fmt::print("{} saved values\n", saved.size());
  for (const auto& [name, value] : saved) fmt::print("  {} = {}\n", name, value);
  fmt::print("{} plain ones\n", plain.size());
  for (const auto& [name, value] : plain) fmt::print("  {} = {}\n", name, value);
}

[[noreturn]] void Watch() {
  InternetCheker::OnInternetConnectivityStatusChange.Add(
      [](bool isConnected) { fmt::print("network: {}\n", isConnected ? "there" : "gone"); });
  ServerTimer::OnTimerErrorEvent.Add([](int64_t, const std::string& error) { fmt::print("no answer: {}\n", error); });
  InternetCheker::Initialize();
  ServerTimer::Instance()->GetCurrentTimerDetails();
  for (int frame = 0;; ++frame) {
    World::Get().RunFrame(0.1);
    if (frame % 50 == 10) {
      fmt::print("time: {}\n", ServerTimer::Instance()->GetEpochCurrentDateTime().Text("yyyy-MM-dd HH:mm:ss"));
    }
    std::fflush(stdout);
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  }
}

}  // namespace

int main(int argc, char** argv) {
  bool isWatching = false;
  std::filesystem::path data = UserDataHome("robot-boxing");
  for (int i = 1; i < argc; ++i) {
    if (std::string_view(argv[i]) == "--watch") {
      isWatching = true;
    } else if (argv[i][0] == '-') {
      fmt::print(stderr,
                 "Name the folder that the game got as --data: show_state [--watch] [DATA]\n"
                 "Without it your own save is shown; --watch goes on with the time and the network until Ctrl+C\n");
      return 2;
    } else {
      data = argv[i];
    }
  }
  SetDataFolder(data);
  PrintSave();
  if (isWatching) Watch();
}
