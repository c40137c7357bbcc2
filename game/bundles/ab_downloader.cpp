/*
 * Starts one file download and logs its end once: bDownloadStarted is set at the start and cleared
 * by the first Update that finds the transfer over, so later calls return at once.
 */
#include "game/bundles/ab_downloader.h"

#include "engine/core/component_class.h"
#include "engine/core/log.h"
#include "engine/net/http.h"

static const RegisterComponent<ABDownloader> s_class;

void ABDownloader::DownloadABFileASync(const std::string& sSourceURL, const std::string& sDestinationPath) {
  m_address = UrlForLog(sSourceURL);
  m_file.Start(sSourceURL, sDestinationPath);
  bDownloadStarted = true;
}

void ABDownloader::Update() {
  if (!bDownloadStarted || IsDownloadInProgress()) return;
  bDownloadStarted = false;
  if (HasDownloadError()) return LogWarning("Download error : {} : {}", m_address, m_file.Error());
  LogInfo("Download is complete SUCCESS: {}", m_address);
}
