#pragma once
#include <functional>
#include <string>
#include <vector>

class TableLine;

/// A table of the live events whose values stand on fixed lines, so that the lines between them can explain them.
class FixedLines {
 public:
  /// Of the folder "live_events/". Has no lines when there is no such file.
  explicit FixedLines(const std::string& file);
  bool IsEmpty() const { return m_lines.empty(); }
  /// Counted from 0. Empty for comments, and behind the end.
  std::string At(size_t line) const;
  /// Its values, between commas. What `read` throws gets the place in front.
  void Read(size_t line, const std::function<void(const TableLine& values)>& read) const;

 private:
  std::string m_name;
  std::vector<std::string> m_lines;
};
