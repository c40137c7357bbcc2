/*
 * Stores the list of missing packs when it comes, and answers sizes from it.
 */
#include "game/assets/qv_async_handler.h"

int64_t QVAsyncHandler::TotalDownloadSize() const { return m_downloadSizes ? TotalSize(*m_downloadSizes) : 0; }

int64_t QVAsyncHandler::GetDownloadSize(std::string_view packName) const {
  if (!m_downloadSizes) return -1;
  const auto found = std::ranges::find(*m_downloadSizes, packName, &QVAssetPack::name);
  return found == m_downloadSizes->end() ? -1 : found->size;
}

void QVAsyncHandler::OnOperationComplete(const QVAssetPacks& missing) {
  // Stored first, so IsDone and the sizes already answer within the callbacks of OnComplete.
  m_downloadSizes = missing;
  OnComplete(missing);
  m_isAllAssetDownloaded = missing.empty();
}
