#pragma once
#include <memory>
#include <string>

class Image;
class Picture;

/// A picture that the maker can put online for an offer after the game was delivered, by its file name. Custom packs,
/// promotions and live events have some. The addresses begin with `baseCDNUrlForImages` of the game's configuration.
/// Main thread only.
class OfferPicture {
 public:
  /// Empty or "null": there is none.
  explicit OfferPicture(const std::string& fileName = "");

  bool IsDownloaded() const;
  /// Starts it when the picture is not on the device. Answers whether it did.
  bool Download() const;
  /// Nothing while it isn't on the device.
  std::shared_ptr<Picture> Load() const;
  /// On that image, or as long as it isn't on the device, the one of that path in the game. Then it comes for the next
  /// time.
  void ShowIn(Image& image, const std::string& otherwise) const;

 private:
  std::string m_url;
};
