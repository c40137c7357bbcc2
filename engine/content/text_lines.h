#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>

#include "engine/content/asset.h"

/// Calls `read` with each line of a text file, without indent, comments (#) and empty lines. A line in which it throws
/// is reported with file, number and reason, and left out.
void ReadLines(const AssetFile& file, const std::function<void(const std::string& line)>& read);

/// The words of one line. What does not fit throws with a reason.
class Words {
 public:
  explicit Words(std::string_view line) : m_rest(line) {}
  bool IsEmpty();
  /// The next word begins like one.
  bool IsNumber();
  std::string Next(const char* expected);
  double Number(const char* expected);
  /// "80%"
  double Percent(const char* expected);
  glm::vec3 Vector();
  /// All that is left.
  std::string Rest();
  /// Takes the next word if it is this one.
  bool Take(std::string_view word);

 private:
  std::string_view m_rest;
};
