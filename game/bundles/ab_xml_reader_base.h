#pragma once
#include <memory>
#include <string>
#include <vector>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

/// Reads an XML document by paths such as "Root/Asset_Bundles". Without a document every answer is empty, or `kNull`.
class ABXMLReaderBase {
 public:
  /// From the game's content, or from the data folder. The others are no sources.
  enum class eParserType { RESOURCE, LOCAL_DATA, ONLINE_FILE, MAX };
  /// The text of a node that isn't there.
  static constexpr const char* kNull = "NULL";

  /// The path has no extension. With `a_shouldCheckLocal` the game's content has the file when the data folder doesn't.
  /// Throws std::runtime_error for a file that is no XML document.
  ABXMLReaderBase(const std::string& a_path, eParserType a_resourceType, bool a_shouldCheckLocal);
  ~ABXMLReaderBase();
  ABXMLReaderBase(const ABXMLReaderBase&) = delete;
  ABXMLReaderBase& operator=(const ABXMLReaderBase&) = delete;

  /// All text in the first node of that path.
  std::string GetDataForNode(const std::string& a_path) const;
  // Of the children of all nodes of that path.
  std::vector<std::string> GetAllChildrenNodeNamesList(const std::string& a_path) const;
  std::vector<std::string> GetAllChildrenNodeDataList(const std::string& a_path) const;
  std::vector<pugi::xml_node> GetAllChildrenXmlNodes(const std::string& a_path) const;
  std::vector<pugi::xml_node> GetElementsByTagName(const std::string& a_tag) const;

 private:
  void Parse(const std::string& text, const std::string& name);

  std::unique_ptr<pugi::xml_document> m_Xml;
};
