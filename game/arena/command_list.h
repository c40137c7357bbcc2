#pragma once
#include <string>
#include <vector>

class ScrollList;

/// The moves that the pause menu and the options explain: which buttons make which blow. They stand in
/// content/data/commandList_items.txt, which tells its form.
class Command_List {
 public:
  struct MovesNode {
    std::string move_name;             ///< key of its text
    std::vector<std::string> m_Nodes;  ///< the signs of its buttons, see `SignOf`
  };
  /// A group of moves.
  struct CommandData {
    std::string command_name;  ///< key of its text, or "empty"
    std::vector<MovesNode> MovesList;
  };

  Command_List();
  const std::vector<CommandData>& CommandList() const { return m_commands; }
  /// Puts an item for each group into a list of the sprite kit.
  void Show(ScrollList& list) const;
  /// The template that draws a button's sign; "+" and "." have names too.
  static std::string SignOf(const std::string& node);

 private:
  std::vector<CommandData> m_commands;
};
