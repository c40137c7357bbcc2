/*
 * Reads XML into a tree of SceneElement and fills patterns with arguments. ReadSceneFile parses
 * the text, and ReadElement copies each node with its attributes, text, children and line, so
 * nothing points into the parser's document afterwards. SceneElement::With works on a copy: Filler
 * puts the arguments in and notes which names were asked for, and the others are set on the
 * result. Translators stand in one list for the whole program, which TranslateElement runs
 * through.
 */
#include "engine/scene/scene_file.h"

#include <fmt/format.h>

#include <pugixml.hpp>

#include "engine/core/log.h"

namespace {

/// Turns the places of a text into line numbers; asked for in rising order.
class LineCounter {
 public:
  explicit LineCounter(std::string_view text) : m_text(text) {}
  int LineAt(std::ptrdiff_t offset) {
    for (; m_at < offset && m_at < std::ssize(m_text); ++m_at) m_line += m_text[static_cast<size_t>(m_at)] == '\n';
    return m_line;
  }

 private:
  std::string_view m_text;
  std::ptrdiff_t m_at = 0;
  int m_line = 1;
};

SceneElement ReadElement(const pugi::xml_node& node, const std::shared_ptr<const std::string>& file,
                         LineCounter& lines) {
  SceneElement element;
  element.name = node.name();
  element.file = file;
  // Asked before the children are read, since the counter only goes forward.
  element.line = lines.LineAt(node.offset_debug());
  for (const pugi::xml_attribute& attribute : node.attributes()) {
    element.attributes.push_back({attribute.name(), attribute.value()});
  }
  // Comes after the written attributes, so Find meets a written "text" first.
  if (const char* text = node.text().get(); *text) element.attributes.push_back({"text", text});
  for (const pugi::xml_node& child : node.children()) {
    if (child.type() == pugi::node_element) element.children.push_back(ReadElement(child, file, lines));
  }
  return element;
}

const RegisterAsset<SceneFile> s_files({".xml"}, &ReadSceneFile);

// Made at the first call, so it exists for static objects whatever their order of initialisation.
std::vector<ElementTranslator>& Translators() {
  static std::vector<ElementTranslator> translators;  // added by static objects of other files
  return translators;
}

/// Puts the arguments into a pattern and remembers which ones were asked for.
class Filler {
 public:
  explicit Filler(const SceneElement& user) : m_user(user) {}

  void Fill(SceneElement& element) {
    std::erase_if(element.attributes, [this](SceneElement::Attribute& attribute) { return !Fill(attribute.value); });
    for (SceneElement& child : element.children) Fill(child);
  }
  bool WasAskedFor(const std::string& argument) const { return m_asked.contains(argument); }

 private:
  /// False: the value is only an argument that was not given.
  bool Fill(std::string& value) {
    // With w="10" and no h, "{w} {h}" becomes "10 {h}" and then "10 ". "{a}{b}" with neither given
    // first shrinks to "{b}", which is then the whole value, so the attribute goes.
    for (size_t open = value.find('{'); open != value.npos; open = value.find('{', open)) {
      const size_t close = value.find('}', open);
      // "{0}" and the like belong to texts that the game completes.
      if (close == value.npos || !std::isalpha(static_cast<unsigned char>(value[open + 1]))) {
        ++open;
        continue;
      }
      const std::string name = value.substr(open + 1, close - open - 1);
      const std::string* argument = m_user.Find(name);
      m_asked.insert(name);
      if (!argument && open == 0 && close + 1 == value.size()) return false;
      value.replace(open, close + 1 - open, argument ? *argument : "");
      // Skips what was put in, so braces inside an argument are not filled in turn.
      if (argument) open += argument->size();
    }
    return true;
  }

  const SceneElement& m_user;
  std::set<std::string> m_asked;
};

}  // namespace

std::shared_ptr<SceneFile> ReadSceneFile(const AssetFile& file) {
  const std::string text = file.Text();
  pugi::xml_document document;
  const auto result = document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_trim_pcdata,
                                           pugi::encoding_utf8);
  // Needs a counter of its own: the fault may lie behind elements whose lines are still to be
  // counted.
  if (!result) LogError("{}:{}: {}", file.path, LineCounter(text).LineAt(result.offset), result.description());
  if (!document.document_element()) return nullptr;
  LineCounter lines(text);
  auto read = std::make_shared<SceneFile>();
  read->root = ReadElement(document.document_element(), std::make_shared<const std::string>(file.path), lines);
  return read;
}

const std::string* SceneElement::Find(std::string_view attribute) const {
  for (const Attribute& known : attributes) {
    if (known.name == attribute) return &known.value;
  }
  return nullptr;
}

void SceneElement::Set(std::string_view attribute, std::string value) {
  for (Attribute& known : attributes) {
    if (known.name != attribute) continue;
    known.value = std::move(value);
    return;
  }
  attributes.push_back({std::string(attribute), std::move(value)});
}

std::optional<std::string> SceneElement::Take(std::string_view attribute) {
  for (auto known = attributes.begin(); known != attributes.end(); ++known) {
    if (known->name != attribute) continue;
    std::string value = std::move(known->value);
    attributes.erase(known);
    return value;
  }
  return std::nullopt;
}

std::string SceneElement::Place() const { return fmt::format("{}:{}", file ? *file : "made by code", line); }

SceneElement SceneElement::With(const SceneElement& user) const {
  SceneElement filled = *this;
  Filler filler(user);
  filler.Fill(filled);
  // Comes after the filling, so braces in these values stay. They replace the pattern's own:
  // layer="3" of the user wins over layer="2" here.
  for (const Attribute& argument : user.attributes) {
    if (!filler.WasAskedFor(argument.name)) filled.Set(argument.name, argument.value);
  }
  filled.children.insert(filled.children.end(), user.children.begin(), user.children.end());
  return filled;
}

void AddElementTranslator(ElementTranslator translator) { Translators().push_back(std::move(translator)); }

// Runs in the order of adding; each translator sees what the ones before it made.
void TranslateElement(SceneElement& element) {
  for (const ElementTranslator& translate : Translators()) translate(element);
}
