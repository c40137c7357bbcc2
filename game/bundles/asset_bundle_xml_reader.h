#pragma once
#include "game/bundles/ab_xml_reader_base.h"
#include "game/bundles/assets_bundle_info.h"

/// Reads the list of all asset bundles, "AssetsVersions.xml":
///
///     <Root><Asset_Bundles>
///       <Arenas>
///         <Name>arenas</Name><Type>AB_SCENES</Type><Essential>YES</Essential><Version>3</Version>
///         <SceneList>port_ellery,gullhaven</SceneList>
///       </Arenas>
///     </Asset_Bundles></Root>
class AssetBundleXmlReader final : public ABXMLReaderBase {
 public:
  using ABXMLReaderBase::ABXMLReaderBase;

  /// Puts a new record for each bundle at the list's end. One without a version, or with a name that could lead to
  /// other files, is skipped with a line in the log.
  void FillAllABData(AssetsBundleList& m_list) const;
};
