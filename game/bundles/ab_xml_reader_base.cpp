/*
 * Loads one XML document in the constructor and answers XPath queries on it afterwards. The text
 * comes from the data folder or from the game's content, and Parse turns it into m_Xml. The
 * queries all go through GetAllChildrenXmlNodes, which returns nothing when no document was
 * loaded, so the other methods need no check of their own.
 */
#include "game/bundles/ab_xml_reader_base.h"

#include <pugixml.hpp>

#include "engine/content/text_file.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/assets/asset_bundles.h"

namespace {

// Walks depth-first, so text comes out in document order. Elements have no value of their own in
// pugixml: "<a>x<b>y</b>z</a>" gives "xyz" for a.
void AddText(const pugi::xml_node& node, std::string& text) {
  for (const pugi::xml_node& child : node.children()) {
    text += child.value();
    AddText(child, text);
  }
}
std::string TextOf(const pugi::xml_node& node) {
  std::string text;
  AddText(node, text);
  return text;
}

}  // namespace

ABXMLReaderBase::ABXMLReaderBase(const std::string& a_path, eParserType a_resourceType, bool a_shouldCheckLocal) {
  if (a_resourceType == eParserType::LOCAL_DATA) {
    const auto stored = ReadFile(DataFolder() / (a_path + ".xml"));
    if (stored) Parse(*stored, a_path);
    // The content is a fallback for a missing file, not for a broken one: Parse has thrown by
    // then.
    if (stored || !a_shouldCheckLocal) return;
  } else if (a_resourceType != eParserType::RESOURCE) {
    return;
  }
  if (const auto file = AssetBundles::LoadResource<TextFile>(a_path)) Parse(file->Text(), a_path);
}

// Defined here because std::unique_ptr needs the complete xml_document to delete it, and the
// header merely declares that type.
ABXMLReaderBase::~ABXMLReaderBase() = default;

void ABXMLReaderBase::Parse(const std::string& text, const std::string& name) {
  m_Xml = std::make_unique<pugi::xml_document>();
  const auto parsed = m_Xml->load_buffer(text.data(), text.size());
  if (!parsed) throw std::runtime_error(fmt::format("{} is no XML document: {}", name, parsed.description()));
}

std::vector<pugi::xml_node> ABXMLReaderBase::GetAllChildrenXmlNodes(const std::string& a_path) const {
  std::vector<pugi::xml_node> nodes;
  if (!m_Xml) return nodes;
  pugi::xpath_node_set found = m_Xml->select_nodes(a_path.c_str());
  found.sort();  // as they stand in the document
  // These are handles into m_Xml, so they must not be used after the reader is gone.
  for (const pugi::xpath_node& node : found) nodes.push_back(node.node());
  return nodes;
}

std::vector<pugi::xml_node> ABXMLReaderBase::GetElementsByTagName(const std::string& a_tag) const {
  return GetAllChildrenXmlNodes("//" + a_tag);
}

std::string ABXMLReaderBase::GetDataForNode(const std::string& a_path) const {
  const std::vector<pugi::xml_node> nodes = GetAllChildrenXmlNodes(a_path);
  // A node that exists but holds no text gives an empty string, which differs from kNull.
  return nodes.empty() ? kNull : TextOf(nodes[0]);
}

std::vector<std::string> ABXMLReaderBase::GetAllChildrenNodeNamesList(const std::string& a_path) const {
  std::vector<std::string> names;
  for (const pugi::xml_node& node : GetAllChildrenXmlNodes(a_path)) {
    for (const pugi::xml_node& child : node.children()) names.emplace_back(child.name());
  }
  return names;
}

std::vector<std::string> ABXMLReaderBase::GetAllChildrenNodeDataList(const std::string& a_path) const {
  std::vector<std::string> texts;
  for (const pugi::xml_node& node : GetAllChildrenXmlNodes(a_path)) {
    // A text child has a value and no children, an element has children and no value, so one of
    // the two halves is empty.
    for (const pugi::xml_node& child : node.children()) texts.push_back(child.value() + TextOf(child));
  }
  return texts;
}
