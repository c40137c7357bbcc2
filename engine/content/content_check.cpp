#include "engine/content/content_check.h"

#include "engine/core/log.h"

namespace {

std::vector<std::function<void(ContentCheck&)>>& Questions() {
  static std::vector<std::function<void(ContentCheck&)>> questions;  // filled by static objects of other files
  return questions;
}

std::vector<std::string>* s_heard = nullptr;

/// Line 0 is the whole file.
std::string TextOf(const ContentCheck::Place& place) {
  return place.line > 0 ? fmt::format("{}:{}", place.file, place.line) : place.file;
}

}  // namespace

ContentQuestions::ContentQuestions(std::function<void(ContentCheck&)> ask) { Questions().push_back(std::move(ask)); }

void ContentCheck::Wants(std::string_view group, std::string_view id, Place place) {
  m_wanted[{std::string(group), std::string(id)}].push_back(std::move(place));
}

void ContentCheck::Defines(std::string_view group, std::string_view id, Place place) {
  m_defined[{std::string(group), std::string(id)}].push_back(std::move(place));
}

void ContentCheck::Complain(std::string_view what, const Place& place) {
  std::string complaint = fmt::format("{}: {}", TextOf(place), what);
  if (std::ranges::find(m_complaints, complaint) == m_complaints.end()) m_complaints.push_back(std::move(complaint));
}

void ContentCheck::Listen(const std::function<void()>& action) {
  static const bool s_isListening = [] {
    AddLogReader([](LogLevel level, std::string_view line) {
      const bool isComplaint = s_heard && level == LogLevel::Error;
      if (isComplaint && std::ranges::find(*s_heard, line) == s_heard->end()) s_heard->emplace_back(line);
    });
    return true;
  }();
  s_heard = s_isListening ? &m_complaints : nullptr;
  Guarded("content check", action);
  s_heard = nullptr;
}

ContentCheck::Ids::const_iterator ContentCheck::FindLike(const Id& id) const {
  const auto& [group, name] = id;
  const auto likeness = [&name](const std::string& other) {
    return (std::ranges::mismatch(other, name).in2 - name.begin()) +
           (std::mismatch(other.rbegin(), other.rend(), name.rbegin(), name.rend()).second - name.rbegin());
  };
  auto found = m_defined.end();
  ptrdiff_t most = -1;
  for (auto other = m_defined.lower_bound({group, ""}); other != m_defined.end() && other->first.first == group;
       ++other) {
    const ptrdiff_t here = likeness(other->first.second);
    if (here <= most) continue;
    most = here;
    found = other;
  }
  return found;
}

void ContentCheck::CompareIds() {
  for (const auto& [id, places] : m_wanted) {
    if (m_defined.contains(id)) continue;
    std::string missing = fmt::format("there is no {} {}", id.first, id.second);
    if (const auto like = FindLike(id); like != m_defined.end()) {
      missing += fmt::format("; {} stands in {}", like->first.second, TextOf(like->second.front()));
    }
    for (const Place& place : places) Complain(missing, place);
  }
  for (const auto& [id, places] : m_defined) {
    for (size_t i = 1; i < places.size(); ++i) {
      Complain(fmt::format("the {} {} already stands in {}", id.first, id.second, TextOf(places[0])), places[i]);
    }
  }
}

std::vector<std::string> ContentCheck::Run() {
  ContentCheck check;
  for (const auto& ask : Questions()) check.Listen([&] { ask(check); });
  check.CompareIds();
  return check.m_complaints;
}
