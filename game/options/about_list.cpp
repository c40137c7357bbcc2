#include "game/options/about_list.h"

#include "device/clipboard.h"
#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/utils/device_info_manager.h"

namespace {

const RegisterComponent<AboutList> s_class;

constexpr const char* kTable = "data/about_items_kdm";
constexpr const char* kPlain = "menuprefabs/empty_label_item";
constexpr const char* kBold = "menuprefabs/empty_label_bold_item";
constexpr const char* kCopy = "menuprefabs/copy_stats_button";

// Entries that are no keys of texts.
constexpr const char *kCopyEntry = "copy_stats_button", *kBlankEntry = "blank_line", *kDeviceEntry = "device_id";

struct Entry {
  std::string name;  ///< one of those above, or the key of its text
  bool isBold = false;
  Color color{1, 1, 1, 1};
};

std::vector<Entry> ReadEntries() {
  std::vector<Entry> entries;
  ReadTable(kTable, LoadText(kTable).value_or(""), [&entries](const TableLine& line) {
    Entry entry{line.Text(0), line.Has(1) && Globals::Equals(line.Text(1), "true")};
    if (line.Count() >= 5) entry.color = {line.Float(2), line.Float(3), line.Float(4), 1};
    entries.push_back(std::move(entry));
  });
  return entries;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* item : {kPlain, kBold, kCopy}) check.WantsAsset<Template>(item);
  for (const Entry& entry : ReadEntries()) {
    const bool isKey = entry.name != kCopyEntry && entry.name != kBlankEntry && entry.name != kDeviceEntry;
    if (isKey) check.Wants("text", entry.name);
  }
});

void CopyDeviceId(Control&) {
  const std::string id = DeviceInfoManager::GetDeviceUniqueIdentifier();
  Clipboard::SetText("Device ID - " + (id.empty() ? "NA" : id));
}

Object* MakeItem(const Entry& entry) {
  const bool isCopy = entry.name == kCopyEntry;
  Object* item = MakeFromTemplate(isCopy ? kCopy : entry.isBold ? kBold : kPlain);
  if (!item) return nullptr;
  item->SetName(entry.name);  // a label shows the text that its object is named after
  if (isCopy) {
    item->Need<Button>().clicked.Add(&CopyDeviceId);
    return item;
  }
  auto& label = item->Need<Label>();
  label.SetColor(entry.color);
  if (entry.name == kBlankEntry) label.SetText("\u00a0");  // as high as any line
  if (entry.name == kDeviceEntry) label.SetText(DeviceInfoManager::GetDeviceUniqueIdentifier());
  return item;
}

}  // namespace

void AboutList::Created() {
  auto& list = object->Need<ScrollList>();
  for (const Entry& entry : ReadEntries()) {
    if (Object* item = MakeItem(entry)) list.Add(item);
  }
}
