#include "game/challenges/ch_dynamic_aps_pref.h"

#include "game/challenges/challenges_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"

namespace {

/// One fight in the save, "1200, 300, 80||2||-1". The first is 0,0,0 as long as it isn't drawn.
struct Record {
  std::string strength = "0,0,0";
  std::string retries = "0";
  std::string element = "-1";
};

std::string KeyOf(const std::string& challenge) { return challenge + "_APS_R"; }

/// At least one for each fight of the challenge.
std::vector<Record> ReadAll(const std::string& challenge) {
  std::vector<Record> records;
  for (const std::string& text : Globals::Split(CustomPlayerPref::GetString(KeyOf(challenge)), "|||")) {
    if (text.empty()) continue;  // behind the last one
    const std::vector<std::string> fields = Globals::Split(text, "||");
    Record record{.strength = fields[0]};
    if (fields.size() > 1) record.retries = fields[1];
    if (fields.size() > 2) record.element = fields[2];
    records.push_back(record);
  }
  const int count = ChallengesInfo::Instance().GetTotalFights(challenge);
  if (std::ssize(records) < count) records.resize(static_cast<size_t>(count));
  return records;
}

Record Read(const std::string& challenge, int fight) {
  const std::vector<Record> records = ReadAll(challenge);
  return fight >= 0 && fight < std::ssize(records) ? records[static_cast<size_t>(fight)] : Record();
}

void Write(const std::string& challenge, int fight, std::string Record::*field, const std::string& value) {
  std::vector<Record> records = ReadAll(challenge);
  if (fight < 0 || fight >= std::ssize(records)) return;
  records[static_cast<size_t>(fight)].*field = value;
  std::string text;
  for (const Record& record : records) {
    text += fmt::format("{}{}||{}||{}", text.empty() ? "" : "|||", record.strength, record.retries, record.element);
  }
  CustomPlayerPref::SetString(KeyOf(challenge), text, true);
}

}  // namespace

std::optional<APS> ChDynamicAPSPref::GetChallengeOppAps(const std::string& challenge, int fight) {
  const std::vector<std::string> numbers = Globals::Split(Read(challenge, fight).strength, ',');
  if (numbers.size() < 3) return {};
  const APS aps(Globals::ConvertToFloat(numbers[0]), Globals::ConvertToFloat(numbers[1]),
                Globals::ConvertToFloat(numbers[2]));
  const bool isDrawn = aps.Armor() != 0 && aps.Power() != 0 && aps.Speed() != 0;
  return isDrawn ? std::optional(aps) : std::nullopt;
}

int ChDynamicAPSPref::GetChallengeOppRetryCount(const std::string& challenge, int fight) {
  return Globals::ConvertToInt(Read(challenge, fight).retries);
}

eElement ChDynamicAPSPref::GetChallengeOppElement(const std::string& challenge, int fight) {
  const int element = Globals::ConvertToInt(Read(challenge, fight).element);
  const bool isOne = element >= 0 && element < static_cast<int>(eElement::MAX);
  return isOne ? static_cast<eElement>(element) : eElement::NONE;
}

void ChDynamicAPSPref::SaveChallengeOppAps(const std::string& challenge, int fight, const APS& aps) {
  Write(challenge, fight, &Record::strength, aps.ToString());
}
void ChDynamicAPSPref::SaveChallengeRetryCount(const std::string& challenge, int fight, int count) {
  Write(challenge, fight, &Record::retries, std::to_string(count));
}
void ChDynamicAPSPref::SaveChallengeOppElement(const std::string& challenge, int fight, eElement element) {
  Write(challenge, fight, &Record::element, std::to_string(static_cast<int>(element)));
}
