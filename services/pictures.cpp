// Pictures for what the other services send: "/pictures/menuprefabs/cards/career" is that one of the game's content.
#include <httplib.h>

#include "engine/content/content_files.h"
#include "services/service.h"

static const Service s_pictures([](const ServiceHost& host) {
  host.http.Get("/pictures/(.+)", [](const httplib::Request& request, httplib::Response& response) {
    const auto file = ContentFiles::Find(request.matches[1].str(), {".jpg", ".png"});
    const auto isPicture = file && (file->ends_with(".jpg") || file->ends_with(".png"));
    const auto bytes = isPicture ? ContentFiles::Read(*file) : std::nullopt;
    if (bytes) {
      response.set_content(*bytes, file->ends_with(".jpg") ? "image/jpeg" : "image/png");
    } else {
      response.status = 404;
    }
  });
});
