/*
 * Takes a record's picture from the store of QV_WWWRequest or else downloads it. Either way it
 * ends in SetPic, and a result that isn't a texture leaves m_pic alone.
 */
#include "game/online/picture_record.h"

#include "engine/render/texture.h"

namespace QV_Async {

void PictureRecord::SetPic(std::shared_ptr<Texture> texture) {
  if (texture) m_pic = std::move(texture);
}

void PictureRecord::LoadPicture(bool bForced) {
  if (bForced) {
    // The record's own picture must go too, or isThere would be true and stop the download.
    DropPic();
    QV_WWWRequest::DeleteTexture(PictureKey());
  } else if (const std::shared_ptr<Texture> known = QV_WWWRequest::GetTexture(PictureKey())) {
    SetPic(known);
    return;
  }
  const bool isThere = m_pic && m_pic->Width() > 0 && m_pic->Height() > 0;
  if (!isThere && !PictureUrl().empty()) Download();
}

void PictureRecord::Download() {
  // Held weakly, so a record may die during its download; the result is then dropped.
  const auto take = [record = weak_from_this()](const QV_WWWRequest::Loaded& loaded) {
    if (const auto here = record.lock()) here->OnPicSuccess(loaded);
  };
  // After a failure the picture stays as it is.
  std::make_shared<QV_WWWRequest>(PictureUrl(), PictureKey(), take, nullptr)->Start();
}

void PictureRecord::OnPicSuccess(const QV_WWWRequest::Loaded& loaded) {
  if (const auto* texture = std::get_if<std::shared_ptr<Texture>>(&loaded)) SetPic(*texture);
}

}  // namespace QV_Async
