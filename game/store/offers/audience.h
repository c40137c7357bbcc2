#pragma once
#include <array>
#include <string>

class TableLine;

/// For which players a row of an offer's table is meant: for those whose money spent, starts of the game, days since
/// the installation and dearest purchase lie in the row's four ranges. Custom packs and featured offers are chosen by
/// it.
///
/// A range is "5-10" for 5 to 9, "5" or "5-0" for 5 and more, and "-" or nothing for all. "0" alone fits nobody.
class Audience {
 public:
  /// From this column on. Throws when a range is no number.
  Audience(const TableLine& line, size_t firstColumn);
  bool HasPlayer() const;

 private:
  struct Range {
    int min = -1;  ///< -1: everything fits
    int max = 0;   ///< the first that is too much; 0: there is none
    bool Has(int value) const;
  };
  static Range ReadRange(const std::string& text);

  std::array<Range, 4> m_ranges;
};

/// Percent off for each type of user, from four fields of a table: 0 for one that is missing, and 100 at most.
class Discounts {
 public:
  Discounts() = default;
  Discounts(const TableLine& line, size_t firstColumn);
  /// By the type that he has now.
  int ForPlayer() const;

 private:
  std::array<int, 4> m_percent = {};
};
