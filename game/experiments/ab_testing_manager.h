#pragma once
#include <optional>
#include <string>
#include <vector>

class Members;

/// Of the experiments' table: an experiment and the path of the table that it may replace. Of their game variables: a
/// name and its value.
struct ABTestingData {
  std::string _Key;
  std::string _Value;
  void Describe(Members& m);
};

/// Lets an experiment give some players other tables and game variables, without a new version of the game. Which of
/// them a player gets the remote configuration says. `Utility::GetFileData` and `GetVariableValue` ask here first. Main
/// thread only.
class ABTestingManager {
 public:
  static ABTestingManager& Instance();

  /// Reads which tables take part. Before this none does.
  void Init();
  bool isIntialised() const { return _isIntalised; }
  /// Reads the variables, once: a list that could be read stays.
  void LoadGameVariables();

  /// The table that this player reads in place of that one; empty when it is the same.
  std::string GetExperimentPath(const std::string& localPath) const;
  /// Empty when there is none of that name.
  std::string GetGameVariables(const std::string& key) const;

  const std::vector<ABTestingData>& ConfigData() const { return m_ConfigData; }
  void PrintAbTestingConfigData() const;
  void PrintGameVariable() const;

  /// The table that an experiment has for this player, or an empty text. The remote configuration puts its own answer
  /// here before `main`; it may know more as time goes on.
  static inline std::string (*GetFilePathForExperiment)(const std::string& experiment) = [](const std::string&) {
    return std::string();
  };

 private:
  void ReadConfigData();

  std::vector<ABTestingData> m_ConfigData;
  std::optional<std::vector<ABTestingData>> m_DictGameVariables;
  bool _isIntalised = false;
};
