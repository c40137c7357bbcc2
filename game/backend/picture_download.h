#pragma once
#include <memory>
#include <string>

class Picture;

namespace Fenwright::Utils {

/// Downloads a player's picture into this one, which takes its size. After a failure it stays as it is; nobody is told.
void LoadImgToTexture(const std::string& img_url, std::shared_ptr<Picture> texture);
/// Answers a blank picture at once, and fills it when there is an address.
std::shared_ptr<Picture> LoadPicture(const std::string& img_url);

}  // namespace Fenwright::Utils
