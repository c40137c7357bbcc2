#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace httplib {
struct Response;
}

/// What a service sends as the maker has written it: a file of `content/services/`, read anew for each request. Its
/// JSON may hold comments. Throws when it is none.
nlohmann::json ReadServiceContent(const std::string& fileName);
/// Another text for any change, so that the game asks for nothing that it has.
std::string VersionOf(const nlohmann::json& content);
/// Where the game finds a picture of its content that a service names: "menuprefabs/cards/career".
std::string PictureAddress(const nlohmann::json& picture);
/// Answers with that picture, or that there is none.
void SendPicture(const std::string& path, httplib::Response& response);
