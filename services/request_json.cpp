#include "services/request_json.h"

template <class Json>
Json ReadRequest(std::string_view text) {
  constexpr int kDeepest = 100;
  try {
    return Json::parse(text, [](int depth, typename Json::parse_event_t event, Json&) {
      const bool isOpened = event == Json::parse_event_t::object_start || event == Json::parse_event_t::array_start;
      if (isOpened && depth >= kDeepest) throw BadRequest("the JSON has too many levels");
      return true;
    });
  } catch (const typename Json::exception& error) {
    throw BadRequest(error.what());
  }
}

template nlohmann::json ReadRequest(std::string_view text);
template nlohmann::ordered_json ReadRequest(std::string_view text);
