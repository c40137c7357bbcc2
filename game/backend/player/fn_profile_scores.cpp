/*
 * Keeps a player's scores in step with the backend. RefreshScores fetches the table, and
 * UpdateScores sends changes as text and then takes over the table in the reply, or works the
 * changes out itself through Apply. Both callbacks hold the user by shared pointer, so the scores
 * outlive the request.
 */
#include "game/backend/player/fn_profile_scores.h"

#include <charconv>

#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Scores;

namespace {

// The whole text must be one finite number: "12abc", "inf" and an empty text give nothing. A
// leading plus isn't accepted either, which is why Apply cuts the sign off first.
std::optional<double> NumberIn(std::string_view text) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  const bool isWhole = error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
  return isWhole ? std::optional(number) : std::nullopt;
}

}  // namespace

void FNProfileScores::set(const Reply& value) {
  // Filled apart from the live table, so a bad score throws before the old ones are touched.
  OrderedMap<double> read;
  for (const auto& [name, score] : value.Map()) {
    const auto number = NumberIn(Reply(score, name).AnyText());
    if (!number) throw BadReply(fmt::format("the score \"{}\" is no number", name));
    read[name] = *number;
  }
  scores = std::move(read);
}

void FNProfileScores::Apply(const OrderedMap<std::string>& changes) {
  for (const auto& [name, change] : changes) {
    const bool isRaise = change.starts_with('+'), isChange = isRaise || change.starts_with('-');
    const auto number = NumberIn(std::string_view(change).substr(isChange ? 1 : 0));
    if (!number) {
      LogWarning("The change \"{}\" of the score {} is no number", change, name);
    } else if (isChange) {
      // From 10, "+1" gives 11 and "-2.5" gives 7.5. A sign therefore always means a change, and a
      // negative score can't be set directly.
      scores[name] += isRaise ? *number : -*number;
    } else {
      scores[name] = *number;
    }
  }
}

void FNProfileScores::UpdateScores(const OrderedMap<std::string>& changes, const std::string& TAG) {
  // The user must already be owned by a shared pointer, or this throws.
  const SharedUser user = parent.shared_from_this();
  BaseRequest request(REQ_TYPE::HTTP_POST, "scores/profile/{0}/{1}/set", {user->mode, user->id}, TAG);
  for (const auto& [name, change] : changes) request.AddField(name, change);
  request.Execute(Hub::OnProfileScoresUpdated, Hub::OnProfileScoreUpdateFailed, [user, changes](const Reply& reply) {
    if (const auto table = reply.Find("profile_scores")) {
      user->profile_scores.set(*table);
    } else {
      user->profile_scores.Apply(changes);
    }
    return std::tie(user, user->profile_scores);
  });
}

void FNUser::RefreshScores(const std::string& TAG) {
  const SharedUser user = shared_from_this();
  BaseRequest("scores/profile/{0}/{1}", {mode, id}, TAG)
      .Execute(Hub::OnProfileScoresRetrieved, Hub::OnProfileScoresRetrievalFailed, [user](const Reply& reply) {
        // Without a table in the reply the old scores stand.
        if (const auto table = reply.Find("profile_scores")) user->profile_scores.set(*table);
        return std::tie(user, user->profile_scores);
      });
}

}  // namespace Fenwright
