// The news of the menus, as content/services/news.json has them: a change there counts at once.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/storage/encoding.h"
#include "services/encryption.h"
#include "services/request_json.h"
#include "services/service.h"
#include "services/service_content.h"

using nlohmann::json;

static const Service s_news([](const ServiceHost& host) {
  host.http.Post("/news", [](const httplib::Request& request, httplib::Response& response) {
    const json question = ReadRequest(request.body);
    json onDevice = question.value("newsFeedsOnDevice", json::object());  // versions by ids
    json changed = json::array(), gone = json::array();
    int position = 0;
    for (const json& item : ReadServiceContent("news.json")) {
      const std::string id = item.at("id").dump(), picture = PictureAddress(item.at("picture"));
      const std::string icon = item.contains("icon") ? PictureAddress(item["icon"]) : picture;
      const json& action = item.at("action");
      json feed = {{"feedId", item.at("id")},
                   {"position", ++position},
                   {"feedName", item.at("name")},
                   {"urlThumbnail", icon},
                   {"urlBanner", picture},
                   {"urlPreview", icon},
                   {"callOfAction", action.is_string() ? action.get<std::string>() : action.dump()},
                   {"isNew", true}};
      const std::string version = VersionOf(feed);
      feed["feedVersion"] = version;
      if (onDevice.value(id, "") != version) changed.push_back(feed);
      onDevice.erase(id);
    }
    for (const auto& [id, version] : onDevice.items()) gone.push_back(ReadRequest(id));
    const json answer = {{"status", "ok"}, {"newsFeeds", changed}, {"deletedNewsFeed", gone}};
    response.set_content(ToBase64(EncryptForGame(Pack(answer.dump()))), "text/plain");
  });
});
