#include "game/store/offers/offer_picture.h"

#include "engine/ui/image.h"
#include "game/assets/asset_bundles.h"
#include "game/state/labels/globals_text.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_image_util.h"

OfferPicture::OfferPicture(const std::string& fileName) {
  const ProjectManager* project = ProjectManager::GetInstance();
  if (Globals::IsNullorEmpty(fileName) || !project || project->baseCDNUrlForImages.empty()) return;
  m_url = project->baseCDNUrlForImages + "/" + fileName;
}

bool OfferPicture::IsDownloaded() const { return !m_url.empty() && QVImageUtil::IsExist(m_url); }

bool OfferPicture::Download() const {
  if (m_url.empty() || IsDownloaded()) return false;
  QVImageUtil::DownloadImageFromUrl(m_url);
  return true;
}

std::shared_ptr<Picture> OfferPicture::Load() const {
  return m_url.empty() ? nullptr : QVImageUtil::LoadFromUrlIfExist(m_url);
}

void OfferPicture::ShowIn(Image& image, const std::string& otherwise) const {
  if (const auto picture = Load()) return image.SetPicture(picture);
  Download();
  image.SetPicture(AssetBundles::LoadResource<Picture>(otherwise));
}
