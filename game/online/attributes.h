#pragma once
#include <string>
#include <string_view>

#include "game/backend/player/fn_user.h"
#include "game/online/qv_async_multiplayer.h"

namespace QV_Async {

/// Reads a player's attributes into the members of records. Other players write them, and so any text may stand there:
/// what is missing or no such value changes nothing; an empty text stands for null, and gives 0, false or "".
class Attributes {
 public:
  explicit Attributes(const Fenwright::FNUser& user) : Attributes(user.attribs()) {}
  explicit Attributes(const Fenwright::FNUser::Attributes& all) : m_all(all) {}

  template <class T>
  void Take(std::string_view name, T& member) const {
    T value{};
    const std::string* text = m_all.Find(name);
    if (text && (text->empty() || Parse(TypeOf<T>(), &value, *text))) member = value;
  }
  /// What is missing counts as empty.
  template <class T>
  void TakeOrClear(std::string_view name, T& member) const {
    member = {};
    Take(name, member);
  }
  /// One that the member doesn't have yet.
  void TakeIfEmpty(std::string_view name, std::string& member) const {
    if (member.empty()) Take(name, member);
  }
  /// A place on earth, which phones send as single numbers.
  void TakeDegrees(std::string_view name, double& member) const;

  /// The name to show of the player, who may have chosen which one that is.
  std::string DisplayName(const std::string& userName, QV_AsyncMultiplayer::QV_Username_Type uType,
                          const std::string& firstName, const std::string& lastName, const std::string& email) const;

 private:
  static bool Parse(const MemberType& type, void* value, const std::string& text);

  const Fenwright::FNUser::Attributes& m_all;
};

/// What isn't null, each value as a text.
OrderedMap<std::string> TextsIn(const JsonValue::Map& values);

}  // namespace QV_Async
