#include "services/request_json.h"

/// The library could count them, too, but then looks through a whole list after each object in it.
static void CheckLevels(std::string_view text) {
  constexpr int kDeepest = 100;
  int depth = 0;
  bool isQuoted = false;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '"') isQuoted = !isQuoted;
    if (isQuoted) {
      if (text[i] == '\\') ++i;
    } else if (text[i] == '[' || text[i] == '{') {
      if (++depth > kDeepest) throw BadRequest("the JSON has too many levels");
    } else if (text[i] == ']' || text[i] == '}') {
      --depth;
    }
  }
}

template <class Json>
Json ReadRequest(std::string_view text) {
  CheckLevels(text);
  try {
    return Json::parse(text);
  } catch (const typename Json::exception& error) {
    throw BadRequest(error.what());
  }
}

template nlohmann::json ReadRequest(std::string_view text);
template nlohmann::ordered_json ReadRequest(std::string_view text);
