#pragma once
#include "engine/core/component.h"
#include "game/bundles/file_download.h"

/// Downloads a single file, without the list and the cache of the asset bundles. What an earlier attempt has left of it
/// is not fetched again.
class ABDownloader final : public Component {
 public:
  /// From an "http://" or "file://" address. Ends a download that is under way.
  void DownloadABFileASync(const std::string& sSourceURL, const std::string& sDestinationPath);
  bool IsDownloadInProgress() const { return m_file.IsUnderWay(); }
  /// The last one has failed.
  bool HasDownloadError() const { return !IsDownloadInProgress() && !m_file.Error().empty(); }

  void Update() override;

 private:
  FileDownload m_file;
  std::string m_address;
  bool bDownloadStarted = false;  // its end isn't told yet
};
