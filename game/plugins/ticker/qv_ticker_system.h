#pragma once
#include <functional>
#include <map>
#include <string>

class Members;

namespace QVPlugins {

/// A line that the ticker service passes on from another player.
struct TickerData {
  std::string md5;   // its identity
  std::string data;  // JSON of what was posted
  void Describe(Members& m);

  /// When the service took it, in milliseconds since 1970.
  int64_t TimeStamp() const;

 private:
  std::string timeStamp;  // seconds
};

/// The ticker: short lines that players of the game post for each other. Those of the others are kept on the device and
/// shown once each, the oldest first, for a day at most. Main thread only.
namespace QVTickerSystem {

/// Hands over the next line, or an empty text, and fetches new ones when few are left.
void GetTickerMessage(const std::function<void(const std::string& line)>& callback);
/// Asks the service when few lines are left. After some failed requests it waits for the next start of the game.
void RefreshTickerMessagesFromServer();
/// What is still to be shown, by `md5`.
std::map<std::string, TickerData> ReadAllTickerMessage();

/// A line that does not reach the service goes out with the next one.
void PostUserDataToServer(const std::string& line);

}  // namespace QVTickerSystem

}  // namespace QVPlugins
