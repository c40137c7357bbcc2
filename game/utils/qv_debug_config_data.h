#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

class Members;

/// What a test build changes: debug flags, and staging addresses that take the place of those in `ProjectManager`. A
/// tester's menu or command hands the text over.
class QVDebugConfigData {
 public:
  void Describe(Members& m);

  /// The first text that parses counts for the whole run. Nothing without one.
  static QVDebugConfigData* ParseJsonData(std::string_view jsonData);
  static QVDebugConfigData* GetInstance();

  bool IsLogEnabled() const { return IsDebugFlagExist("qvpluginslogs"); }
  bool ShouldBackupQVPluginsPrefData() const;
  void SetStagingUrls() const;

 private:
  bool IsDebugFlagExist(std::string_view flag) const;

  std::vector<std::string> m_debugFlags;
  std::array<std::string, 15> m_stagingUrls;
};
