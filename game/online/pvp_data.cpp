/*
 * Works out the names shown for players and keeps those of the current one in a single shared
 * object.
 */
#include "game/online/pvp_data.h"

#include "game/online/qv_async_multiplayer.h"
#include "game/online/qv_player.h"

PvPData& PvPData::Instance() {
  static PvPData data;
  return data;
}

std::string PvPData::CleanName(std::string_view name) {
  constexpr std::string_view kAllowed = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_:#!-+";
  std::string clean;
  for (const char letter : name) {
    if (kAllowed.find(letter) != kAllowed.npos) clean += letter;
  }
  return clean;
}

std::string PvPData::GetDisplayName(const std::string& userName, const std::string& firstName,
                                    const std::string& email) {
  constexpr size_t kLongest = 12, kLeftOfLonger = 11;
  constexpr std::string_view kCut = "...";
  std::string name = userName;
  // "Ann Lee" is cleaned to "AnnLee", which differs, so the e-mail is tried next.
  if (!firstName.empty() && CleanName(firstName) == firstName) {
    name = firstName;
  } else if (!email.empty()) {
    name = email.substr(0, email.find('@'));
  }
  // 12 letters stay whole, while 13 become 11 plus the dots, 14 in all. The check for the dots
  // keeps a name that was already cut from being cut again.
  if (name.size() > kLongest && !name.ends_with(kCut)) name = name.substr(0, kLeftOfLonger) + std::string(kCut);
  return name;
}

std::string PvPData::OwnDisplayName() {
  const auto player = QV_AsyncMultiplayer::CurrentPlayer;
  return player ? GetDisplayName(player->userName, player->name, player->email) : "";
}
