#include "game/state/clock/timer_data.h"

#include "game/state/labels/globals_text.h"
#include "game/utils/json_value.h"
#include "game/utils/util.h"

namespace {

std::string DateText(int64_t milliseconds) {
  if (milliseconds == -1) return {};
  return TimerData::FromUnixTime(static_cast<double>(milliseconds)).Text("M/d/yyyy h:mm:ss tt");
}

}  // namespace

void TimerData::ParseData(std::string_view json) {
  JsonValue answer;
  try {
    if (!json.empty()) answer = JsonValue::Parse(json);
  } catch (const JsonError&) {
    return;  // the caller tells answers from failures
  }
  const JsonValue& data = answer["timerData"];
  const std::pair<const char*, int64_t*> kNumbers[] = {
      {"timeId", &timerId},
      {"timeRemaining", &timeRemaining},
      {"interval", &interval},
      {"startDateTime", &startDateTime},
      {"endDateTime", &endDateTime},
      {"currentDateTime", &currentDateTime},
      {"currentDateTimeGMTInSec", &currentDateTimeGMTInSec},
  };
  for (const auto& [key, number] : kNumbers) {
    try {
      if (!data[key].IsNull()) *number = Convert<int64_t>(LooseFromJson(data[key]));
    } catch (const ConversionError&) {
    }
  }
  if (const std::string* text = data["timezone"].AsText()) timezone = *text;
}

std::string TimerData::StartDateTimeString() const { return DateText(startDateTime); }
std::string TimerData::EndDateTimeString() const { return DateText(endDateTime); }
std::string TimerData::CurrentDateTimeString() const { return DateText(currentDateTime); }

std::string TimerData::ToString() const {
  return fmt::format(
      "timerId {} timeRemaining {} interval {} startDateTime {} endDateTime {} currentDateTime {} timezone {}", timerId,
      timeRemaining, interval, StartDateTimeString(), EndDateTimeString(), CurrentDateTimeString(), timezone);
}

DateTime TimerData::FromUnixTime(double milliseconds) { return Util::GetDateFromMillis(milliseconds); }

DateTime TimerData::ToUnixTime(const std::string& date) { return Globals::ParseDateTime(date); }
