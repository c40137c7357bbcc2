#include "engine/ui/text_tags.h"

#include <charconv>

#include "engine/ui/paint.h"
#include "engine/ui/utf8.h"

namespace {

std::string_view WithoutQuotes(std::string_view text) {
  if (text.size() > 1 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
  return text;
}

/// Reads the signs one after the other and keeps what holds at the moment.
class Reader {
 public:
  std::vector<TextRun> Read(std::string_view text) {
    size_t from = 0;  // of the text that is not in a run yet
    for (size_t i = 0; i < text.size(); ++i) {
      if (text[i] != '<' && text[i] != '[') continue;
      const size_t end = text.find(text[i] == '<' ? '>' : ']', i);
      if (end == std::string_view::npos) continue;
      const auto before = text.substr(from, i - from);
      const std::string_view sign = text.substr(i + 1, end - i - 1);
      const TextRun earlier = Style();
      if (!(text[i] == '<' ? Take(sign) : TakeSquare(sign))) continue;
      AddText(earlier, before);
      if (!m_icon.empty()) {
        m_runs.push_back(Style());
        m_runs.back().icon = std::exchange(m_icon, {});
      }
      i = end;
      from = end + 1;
    }
    AddText(Style(), text.substr(from));
    return std::move(m_runs);
  }

 private:
  TextRun Style() const {
    TextRun run;
    if (!m_colors.empty()) run.color = m_colors.back();
    if (!m_sizes.empty()) run.size = m_sizes.back();
    return run;
  }
  void AddText(TextRun run, std::string_view text) {
    if (text.empty()) return;
    run.text = FromUtf8(text);
    m_runs.push_back(std::move(run));
  }

  /// [#RRGGBB] holds until the next one.
  bool TakeSquare(std::string_view sign) {
    const auto color = sign.starts_with('#') ? ColorOf(sign) : std::nullopt;
    if (color) m_colors.assign(1, *color);
    return color.has_value();
  }

  bool Take(std::string_view sign) {
    const size_t equals = sign.find('=');
    const std::string_view name = sign.substr(0, equals);
    const std::string_view value =
        equals == std::string_view::npos ? std::string_view() : WithoutQuotes(sign.substr(equals + 1));
    if (sign == "/color") return End(m_colors);
    if (sign == "/size") return End(m_sizes);
    if (sign.starts_with('#') || name == "color") {
      const auto color = ColorOf(name == "color" ? value : sign);
      if (color) m_colors.push_back(*color);
      return color.has_value();
    }
    if (name == "size") {
      float size = 0;
      const auto result = std::from_chars(value.data(), value.data() + value.size(), size);
      if (result.ec != std::errc() || result.ptr != value.data() + value.size() || !(size > 0 && size < 1000))
        return false;
      m_sizes.push_back(size);
      return true;
    }
    if (name == "sprite" && !value.empty()) {
      m_icon = value;
      return true;
    }
    return false;
  }

  template <class T>
  static bool End(std::vector<T>& values) {
    if (!values.empty()) values.pop_back();
    return true;  // one too many does no harm
  }

  std::vector<Color> m_colors;
  std::vector<float> m_sizes;
  std::string m_icon;
  std::vector<TextRun> m_runs;
};

}  // namespace

std::vector<TextRun> ReadTags(std::string_view text) { return Reader().Read(text); }
