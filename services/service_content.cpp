#include "services/service_content.h"

#include <fmt/format.h>
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/net/network.h"
#include "services/service.h"

using nlohmann::json;

json ReadServiceContent(const std::string& fileName) {
  constexpr bool kMayThrow = true, kMayHoldComments = true;
  return json::parse(ContentFiles::Read("services/" + fileName).value_or(""), nullptr, kMayThrow, kMayHoldComments);
}

std::string VersionOf(const json& content) { return fmt::format("{:x}", std::hash<std::string>()(content.dump())); }

std::string PictureAddress(const json& picture) {
  return fmt::format("{}/content-pictures/{}", kServicesHost, picture.get<std::string>());
}

void SendPicture(const std::string& path, httplib::Response& response) {
  const auto file = ContentFiles::Find(path, {".jpg", ".png"});
  const bool isPicture = file && (file->ends_with(".jpg") || file->ends_with(".png"));
  const auto bytes = isPicture ? ContentFiles::Read(*file) : std::nullopt;
  if (bytes) {
    response.set_content(*bytes, file->ends_with(".jpg") ? "image/jpeg" : "image/png");
  } else {
    response.status = 404;
  }
}

/// The second folder is that of offers and events, which name only the picture.
static constexpr const char* kPictures = "/(?:content-pictures|halvanegames/gameurls/KDM_GP_GL_F/other)/(.+)";

static const Service s_pictures([](const ServiceHost& host) {
  host.http.Get(kPictures, [](const httplib::Request& request, httplib::Response& response) {
    SendPicture(request.matches[1].str(), response);
  });
});
