#pragma once
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/robots/robots_info.h"
#include "tests/engine/content/content_pack.h"

/// Tests that need the catalogue of robots: the game's own, or one with tables of the test.
class CatalogueTest : public testing::Test {
 protected:
  CatalogueTest() {
    AddLogReader([this](LogLevel level, std::string_view line) {
      const std::lock_guard lock(m_mutex);
      if (level == LogLevel::Error) m_errors += std::string(line) + "\n";
    });
  }
  /// In a folder that the game looks at before its own tables.
  void WriteTable(const std::string& name, std::string_view text) {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/" + name, text);
  }
  static const CRobotsInfo& Catalogue() {
    CRobotsInfo::Instance().LoadNow();
    return CRobotsInfo::Instance();
  }
  /// Errors in the log since the last call.
  std::string Errors() {
    const std::lock_guard lock(m_mutex);
    return std::exchange(m_errors, "");
  }

  ContentPack m_pack;

 private:
  std::mutex m_mutex;
  std::string m_errors;
};
