#pragma once
#include "game/online/qv_www_request.h"

namespace QV_Async {

/// What records of persons and groups have in common: a picture, which all that show the same one share.
class PictureRecord : public std::enable_shared_from_this<PictureRecord> {
 public:
  virtual ~PictureRecord() = default;

  /// Gets the picture, unless it is there already. `bForced` downloads it anew.
  virtual void LoadPicture(bool bForced);
  /// Nothing changes without a texture.
  void SetPic(std::shared_ptr<Texture> texture);
  const std::shared_ptr<Texture>& GetPic() const { return m_pic; }
  /// A download has ended. What is no picture leaves the old one.
  virtual void OnPicSuccess(const QV_WWWRequest::Loaded& loaded);

 protected:
  /// The name under which the picture is kept, and its address.
  virtual std::string PictureKey() const = 0;
  virtual std::string PictureUrl() const = 0;

  void DropPic() { m_pic.reset(); }
  void Download();

 private:
  std::shared_ptr<Texture> m_pic;
};

}  // namespace QV_Async
