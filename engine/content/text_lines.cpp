#include "engine/content/text_lines.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

namespace {

constexpr std::string_view kBlanks = " \t";

}  // namespace

void ReadLines(const AssetFile& file, const std::function<void(const std::string& line)>& read) {
  std::istringstream text(file.Text());
  int number = 0;
  for (std::string line; std::getline(text, line);) {
    ++number;
    const std::string content(Trimmed(std::string_view(line).substr(0, line.find('#'))));
    if (content.empty()) continue;
    try {
      read(content);
    } catch (const std::exception& error) {
      LogError("{}, line {} is left out: {}", file.path, number, error.what());
    }
  }
}

bool Words::IsEmpty() {
  m_rest = Trimmed(m_rest);
  return m_rest.empty();
}

bool Words::IsNumber() {
  return !IsEmpty() && std::string_view("0123456789.-+").find(m_rest[0]) != std::string_view::npos;
}

std::string Words::Next(const char* expected) {
  if (IsEmpty()) throw std::runtime_error(fmt::format("{} is missing", expected));
  const size_t end = std::min(m_rest.find_first_of(kBlanks), m_rest.size());
  const std::string word(m_rest.substr(0, end));
  m_rest.remove_prefix(end);
  return word;
}

double Words::Number(const char* expected) {
  const std::string word = Next(expected);
  char* end = nullptr;
  const double number = std::strtod(word.c_str(), &end);
  if (*end || !std::isfinite(number))
    throw std::runtime_error(fmt::format("\"{}\" is no number for {}", word, expected));
  return number;
}

double Words::Percent(const char* expected) {
  const std::string word = Next(expected);
  if (!word.ends_with('%'))
    throw std::runtime_error(fmt::format("{} is written in percent, not \"{}\"", expected, word));
  return Words(std::string_view(word).substr(0, word.size() - 1)).Number(expected);
}

glm::vec3 Words::Vector() {
  glm::vec3 vector;
  for (int i = 0; i < 3; ++i) vector[i] = static_cast<float>(Number("one of three numbers"));
  return vector;
}

std::string Words::Rest() { return std::string(Trimmed(std::exchange(m_rest, {}))); }

bool Words::Take(std::string_view word) {
  IsEmpty();
  if (!m_rest.starts_with(word)) return false;
  if (m_rest.size() > word.size() && kBlanks.find(m_rest[word.size()]) == std::string_view::npos) return false;
  m_rest.remove_prefix(word.size());
  return true;
}
