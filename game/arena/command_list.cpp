#include "game/arena/command_list.h"

#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/widget.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "data/commandList_items";
constexpr const char* kCommandLabel = "menuprefabs/empty_label_bold_item";
constexpr const char* kMoveLabel = "menuprefabs/empty_label_item";
constexpr const char* kNoText = "empty";
constexpr float kNameWidth = 250;
constexpr float kBelowSign = 16;  // there hangs the cap of its key

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kCommandLabel);
  check.WantsAsset<Template>(kMoveLabel);
  std::optional<Command_List> list;
  check.Listen([&list] { list.emplace(); });
  for (const auto& command : list->CommandList()) {
    if (command.command_name != kNoText) check.Wants("text", command.command_name);
    for (const auto& move : command.MovesList) {
      check.Wants("text", move.move_name);
      for (const std::string& node : move.m_Nodes) check.WantsAsset<Template>(Command_List::SignOf(node));
    }
  }
});

Object* MakeFlow(const std::string& name, Flow flow, float gap, Object* parent = nullptr) {
  Object* made = Object::Make(name, parent);
  LayoutRules& rules = made->Add<Widget>()->rules;
  rules.flow = flow;
  rules.gap = gap;
  rules.align = flow == Flow::Row ? Align::Center : Align::Start;
  return made;
}

/// A label shows the text that its object is named after.
Object* AddLabel(const char* kind, const std::string& key, Object* parent) {
  Object* label = MakeFromTemplate(kind, parent);
  if (label) label->SetName(key);
  return label;
}

/// The name, and beside it the signs of the buttons.
void AddMove(const Command_List::MovesNode& move, Object* parent) {
  Object* row = MakeFlow("move", Flow::Row, 16, parent);
  row->Need<Widget>().rules.pad.bottom = kBelowSign;
  Object* name = AddLabel(kMoveLabel, move.move_name, row);
  if (name) name->Need<Widget>().rules.width = kNameWidth;
  Object* signs = MakeFlow("MoveNodeList", Flow::Row, 8, row);
  for (const std::string& node : move.m_Nodes) MakeFromTemplate(Command_List::SignOf(node), signs);
}

}  // namespace

Command_List::Command_List() {
  const auto table = AssetBundles::LoadResource<TextFile>(kTable);
  const auto read = [this](const TableLine& line) {
    CommandData command{line.Text(0), {}};
    for (size_t i = 1; i < line.Count(); ++i) {
      const TableLine move(line.Text(i));
      MovesNode& node = command.MovesList.emplace_back(MovesNode{move.Text(0), {}});
      for (size_t sign = 1; sign < move.Count(); ++sign) node.m_Nodes.push_back(move.Text(sign));
    }
    m_commands.push_back(std::move(command));
  };
  ReadTable(kTable, table ? table->Text() : "", read, '|');
}

std::string Command_List::SignOf(const std::string& node) {
  return "menuprefabs/options/command_list/" + (node == "+" ? "plus" : node == "." ? "dot" : node);
}

void Command_List::Show(ScrollList& list) const {
  for (const CommandData& command : m_commands) {
    Object* item = MakeFlow(command.command_name, Flow::Column, 4);
    if (command.command_name != kNoText) AddLabel(kCommandLabel, command.command_name, item);
    for (const MovesNode& move : command.MovesList) AddMove(move, item);
    BaseScreen::ChangSpriteTextObject(item);
    list.Add(item);
  }
}
