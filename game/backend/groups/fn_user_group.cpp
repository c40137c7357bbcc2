/*
 * Reads what clans and factions share out of a backend reply, and reduces a group id to its
 * digits. A bad id throws BadReply when it comes from a reply and std::invalid_argument when it
 * comes from a caller.
 */
#include "game/backend/groups/fn_user_group.h"

#include "game/backend/framework/guid.h"

namespace Fenwright::Groups {

// Writes straight into the members, so a throw halfway leaves the earlier ones changed. An update
// that promises to change nothing on BadReply has to call this on a copy.
void FNUserGroup::Take(const Reply& data) {
  const auto digits = GuidDigits(data["id"].Text());
  if (!digits) throw BadReply(fmt::format("\"{}\" is no id of a group", data["id"].Text()));
  id = *digits;
  name = data["name"].TextOrNull();
  description = data["description"].TextOrNull();
  image_url = data["image_url"].TextOrNull();
  membership = data["membership"].TextOrNull();
  attributes = data["attributes"].Map();
  const std::pair<const char*, std::string*> texts[] = {{"join_credits", &join_credits},
                                                        {"join_taxes", &join_taxes},
                                                        {"activity_credits", &activity_credits},
                                                        {"activity_taxes", &activity_taxes},
                                                        {"resources", &resources}};
  for (const auto& [key, text] : texts) {
    // A text that the reply leaves out keeps its old value, while scores that are given replace
    // the old ones as a whole.
    if (const auto value = data.Find(key)) *text = value->AnyText();
  }
  if (const auto values = data.Find("profile_scores")) {
    scores.Clear();
    for (const auto& [score, value] : values->Map()) scores[score] = Reply(value, score).Number();
  }
}

std::string FNUserGroup::IdIn(const std::string& text, const char* kind) {
  if (text.empty()) throw std::invalid_argument(fmt::format("{} id cannot be null/empty", kind));
  const auto digits = GuidDigits(text);
  if (!digits) throw std::invalid_argument(fmt::format("\"{}\" is no {} id", text, kind));
  return *digits;
}

}  // namespace Fenwright::Groups
