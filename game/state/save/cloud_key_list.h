#pragma once
#include <functional>
#include <string>
#include <vector>

/// The saved names of one type that belong to the copy on the server. They stand in a plain preference, joined with
/// "~".
class CloudKeyList {
 public:
  explicit CloudKeyList(const char* entry) : m_entry(entry) {}

  /// Reads the preference. An empty one gives one empty name.
  void Load();
  /// Writes it: for a list that was copied from an earlier one. The others do it by themselves.
  void Save() const;
  void Add(const std::string& name);
  void RemoveIf(const std::function<bool(const std::string& name)>& test);
  void Clear();
  const std::vector<std::string>& Names() const { return m_names; }

 private:
  const char* m_entry;
  std::vector<std::string> m_names;
};

struct CloudKeyLists {
  CloudKeyList ints{"PrefIntKeys"};
  CloudKeyList floats{"PrefFloatKeys"};
  CloudKeyList strings{"PrefStringKeys"};

  std::vector<CloudKeyList*> All() { return {&ints, &floats, &strings}; }
};
/// Those of this player, as they were saved.
CloudKeyLists& TheCloudKeyLists();
