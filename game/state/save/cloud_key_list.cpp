#include "game/state/save/cloud_key_list.h"

#include "engine/storage/preferences.h"

void CloudKeyList::Load() {
  m_names.clear();
  const std::string text = Preferences::Shared().GetString(m_entry);
  for (size_t start = 0, end = 0; end != text.npos; start = end + 1) {
    end = text.find('~', start);
    m_names.push_back(text.substr(start, end - start));
  }
}

void CloudKeyList::Save() const {
  std::string text;
  for (const std::string& name : m_names) text += (text.empty() ? "" : "~") + name;
  Preferences::Shared().SetString(m_entry, text);
}

void CloudKeyList::Add(const std::string& name) {
  if (std::find(m_names.begin(), m_names.end(), name) != m_names.end()) return;
  m_names.push_back(name);
  Save();
}

void CloudKeyList::RemoveIf(const std::function<bool(const std::string& name)>& test) {
  std::erase_if(m_names, test);
  Save();
}

void CloudKeyList::Clear() {
  m_names.clear();
  Save();
}

CloudKeyLists& TheCloudKeyLists() {
  // Whoever saves a value before the game has loaded must not shorten them.
  static CloudKeyLists lists = [] {
    CloudKeyLists saved;
    for (CloudKeyList* list : saved.All()) list->Load();
    return saved;
  }();
  return lists;
}
