/*
 * Turns the XML list into bundle records. FillAllABData takes the element names below
 * Asset_Bundles, builds a path from each and reads the fields one by one through the base class.
 */
#include "game/bundles/asset_bundle_xml_reader.h"

#include "engine/core/log.h"
#include "game/bundles/ab_utility.h"

namespace {

/// The name becomes a part of paths that are written and deleted.
bool IsSafeName(std::string_view name) {
  const bool isFolder = name.find_first_not_of('.') == name.npos;  // also an empty one
  return !isFolder && name != ABXMLReaderBase::kNull && name.find_first_of("/\\") == name.npos &&
         name.find("..") == name.npos;
}

}  // namespace

void AssetBundleXmlReader::FillAllABData(AssetsBundleList& m_list) const {
  const std::string bundles = "Root/Asset_Bundles";
  for (const std::string& entry : GetAllChildrenNodeNamesList(bundles)) {
    // Looks an entry up by its element name and takes the first match, so each entry needs an
    // element name of its own.
    const auto read = [&](const char* element) { return GetDataForNode(bundles + "/" + entry + "/" + element); };
    // A missing element reads as "NULL". As a version that is no number, and as a name IsSafeName
    // refuses it, so both cases end in the skip below.
    const std::string name = read("Name"), version = read("Version");
    const auto number = ABUtility::GetIntFromString(version);
    if (!IsSafeName(name) || !number) {
      LogError("the asset bundle {} is skipped: its name is \"{}\", its version \"{}\"", entry, name, version);
      continue;
    }
    auto bundle = std::make_shared<AssetsBundleInfo>();
    bundle->BundleName = name;
    // An unknown or missing type doesn't skip the bundle: it gets the value 0 and an error in the
    // log.
    bundle->BundleType = ABUtility::GetEnumFromString<eAssetBundleType>(read("Type"));
    bundle->IsEssential = ABUtility::GetBoolFromString(read("Essential"));
    bundle->BundleVersion = *number;
    bundle->SceneList = read("SceneList");
    m_list.push_back(std::move(bundle));
  }
}
