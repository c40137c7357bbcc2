#pragma once
#include <functional>
#include <map>
#include <source_location>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/content/asset.h"
#include "engine/core/type_name.h"

/// Collects which assets, ids and text keys the code and the tables ask for, and tells which are missing or doubled.
/// Most missing things are silent in the game, so this check, which runs with the tests, is what keeps it whole.
///
/// Each subsystem adds its questions beside the code or the table's reader:
///
///     static const ContentQuestions s_questions([](ContentCheck& check) {
///       check.WantsAsset<Picture>("shop/coin_stack");
///       check.Wants("text", "shop_title");
///       for (const ShopItem& item : ReadShopTable()) check.Wants("robot", item.robot, {"data/shop.txt", item.line});
///     });
class ContentCheck {
 public:
  /// Where something is asked for or defined; the line of code unless a table's file and line are given.
  struct Place {
    Place(std::source_location where) : file(where.file_name()), line(static_cast<int>(where.line())) {}
    Place(std::string file, int line) : file(std::move(file)), line(line) {}
    std::string file;
    int line;
  };

  template <std::derived_from<Asset> T>
  void WantsAsset(std::string_view path, Place place = std::source_location::current()) {
    if (!asset_detail::Exists(typeid(T), path)) Complain(fmt::format("there is no {} {}", TypeName<T>(), path), place);
  }
  /// Ids live in groups: "text", "robot", "clip". Somebody defines each one, and only once.
  void Wants(std::string_view group, std::string_view id, Place place = std::source_location::current());
  void Defines(std::string_view group, std::string_view id, Place place = std::source_location::current());
  void Complain(std::string_view what, const Place& place);
  /// Takes the errors that are logged meanwhile as complaints.
  void Listen(const std::function<void()>& action);

  /// Asks all questions there are. Each complaint is one line that begins with its place.
  static std::vector<std::string> Run();

 private:
  using Id = std::pair<std::string, std::string>;  // its group first
  using Ids = std::map<Id, std::vector<Place>>;

  void CompareIds();
  /// The one of its group with the most similar name: it shows where the missing one belongs, or how it is spelled.
  Ids::const_iterator FindLike(const Id& id) const;

  std::vector<std::string> m_complaints;
  Ids m_wanted, m_defined;
};

class ContentQuestions {
 public:
  explicit ContentQuestions(std::function<void(ContentCheck&)> ask);
};
