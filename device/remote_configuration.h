#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"
#include "engine/core/event.h"

/// The company that gives groups of players other values of the app than the rest, to find out what they like. This
/// stand-in knows one group; its values are in content/services/remote_configuration.json. Once they were fetched, a
/// change of that file counts as the company's.
namespace RemoteConfiguration {

using Values = std::map<std::string, std::string>;
/// What the company has for this player now.
Values& Offered();

NAMED_ENUM(Outcome, SUCCESS, THROTTLED, FAILED, PENDING)
struct Fetch {};
/// Brings the values to the device. They count only after `Activate`.
PhoneService<Fetch, Outcome>& Fetches();
/// What was fetched last takes the place of what counted until now.
void Activate();

/// Those that count. A text is empty when there is none of that name.
const Values& All();
std::string Text(const std::string& name);
// The text as another kind of value; false or 0 when there is none. Nothing when it can't be read as one.
std::optional<bool> Boolean(const std::string& name);
std::optional<double> Number(const std::string& name);
std::optional<int64_t> WholeNumber(const std::string& name);

/// New values have come while the app runs: their names, or what went wrong.
struct Update {
  std::vector<std::string> names;
  std::string error;
};
constinit inline Event<const Update&> OnUpdate;
/// The company has changed its mind. It tells those who listen.
void Change(Values values);

}  // namespace RemoteConfiguration
