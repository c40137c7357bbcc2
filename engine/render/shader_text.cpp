/*
 * Turns a shader file and its includes into passes of GLSL text, keyword groups and default
 * values. Parse hands the file to a Parser, which goes through it line by line: GLSL gathers in
 * one running text, while directives are taken out and recorded. A pass directive closes the text
 * so far and begins a new one, whatever file it stands in. Finish has to come last: it closes the
 * last pass, puts the shared text in front of each pass and notes which keywords each one needs.
 */
#include "engine/render/shader_text.h"

#include <charconv>

#include "engine/core/log.h"

const std::string_view kPlainShader = R"(
#ifdef VERTEX_STAGE
layout(location = 0) in vec3 aPosition;
uniform mat4 uClipFromWorld;
uniform mat4 uWorldFromObject;
void main() { gl_Position = uClipFromWorld * uWorldFromObject * vec4(aPosition, 1.0); }
#else
out vec4 outColor;
void main() { outColor = vec4(1.0, 0.0, 1.0, 1.0); }
#endif
)";

namespace {

std::vector<std::string> Words(std::string_view text) {
  std::vector<std::string> words;
  std::istringstream in{std::string(text)};
  for (std::string word; in >> word;) words.push_back(std::move(word));
  return words;
}

// The whole text has to be a number: "14" gives 14, but "14x", "+5", an empty text and numbers too
// big for T give nothing.
template <class T>
std::optional<T> Number(std::string_view text) {
  T number{};
  const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
  return fault == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

/// Reads one file line by line, and the files that it includes.
class Parser {
 public:
  Parser(ShaderText& result, const ShaderText::Read& read) : m_result(result), m_read(read) {}

  // Include calls this again, so a part lands in m_text right where it is included. The file's
  // index in m_result.files is its number in #line.
  void File(std::string_view name, std::string_view text) {
    const size_t number = m_result.files.size();
    m_result.files.emplace_back(name);
    const auto place = [&](int line) { m_text += fmt::format("#line {} {}\n", line, number); };
    place(1);
    int line = 0;
    for (size_t start = 0; start < text.size(); ++line) {
      const size_t end = std::min(text.find('\n', start), text.size());
      // Without comments, which may name keywords.
      std::string_view code = text.substr(start, end - start);
      code = code.substr(0, code.find("//"));
      start = end + 1;
      m_where = fmt::format("{}:{}", name, line + 1);
      const std::vector<std::string> words = code.find('#') == code.npos ? std::vector<std::string>() : Words(code);
      if (words.size() > 1 && words[0] == "#include") {
        Include(words[1]);
        place(line + 2);
      } else if (words.size() > 1 && words[0] == "#pragma" && words[1] == "pass") {
        BeginPass(words);
        place(line + 2);
      } else if (words.size() > 1 && words[0] == "#pragma") {
        Describe(words);
        // An empty line stands in for the directive, so the count goes on without a new #line.
        m_text += '\n';
      } else {
        m_text += code;
        m_text += '\n';
      }
    }
  }

  void Finish() {
    EndPass();
    // Without a pass directive the shared text and settings make up the one pass, so `passes` is
    // never empty afterwards.
    if (!m_hasPasses) m_result.passes.push_back(m_common);
    for (ShaderPass& pass : m_result.passes) {
      if (m_hasPasses) pass.text = m_common.text + pass.text;
      for (size_t group = 0; group < m_result.keywords.size(); ++group) {
        const auto& words = m_result.keywords[group];
        // A plain search for letters, so a keyword also counts as known inside a longer word. One
        // word is enough to take in its whole group: NO_DOF comes along even if the text asks for
        // WITH_DOF alone.
        const auto isKnown = [&](const std::string& word) { return pass.text.find(word) != pass.text.npos; };
        if (std::any_of(words.begin(), words.end(), isKnown)) pass.keywordGroups.push_back(group);
      }
    }
  }

 private:
  template <class... Args>
  void Fault(fmt::format_string<Args...> format, Args&&... args) {
    LogError("{}: {}", m_where, fmt::format(format, std::forward<Args>(args)...));
  }

  void Include(std::string_view quoted) {
    if (quoted.size() < 3 || quoted.front() != '"' || quoted.back() != '"') {
      return Fault("write #include \"name.glsl\"");
    }
    const std::string name(quoted.substr(1, quoted.size() - 2));
    const auto& files = m_result.files;
    // Ends endless recursion. `files` lists a name once for each time it is read, so a part that
    // several passes want may stand in the result nine times; the tenth is refused.
    if (std::count(files.begin(), files.end(), name) > 8) return Fault("{} includes itself", name);
    if (const auto text = m_read(name)) {
      const std::string where = std::exchange(m_where, {});
      File(name, *text);
      m_where = where;
    } else {
      Fault("there is no {} to include", name);
    }
  }

  // Before the first pass directive the text goes to m_common, which is no pass yet; later it
  // completes m_pass. The exchange leaves m_text empty for what follows.
  void EndPass() {
    (m_hasPasses ? m_pass : m_common).text = std::exchange(m_text, {});
    if (m_hasPasses) m_result.passes.push_back(m_pass);
  }

  void BeginPass(const std::vector<std::string>& words) {
    EndPass();
    m_hasPasses = true;
    // A new pass inherits the draw settings made before the first pass, but not the text, which
    // Finish adds.
    m_pass = m_common;
    m_pass.text.clear();
    const auto number = words.size() > 2 ? Number<int>(words[2]) : std::nullopt;
    // The pass has begun all the same, with number 0, so its lines don't end up in the pass
    // before.
    if (!number) return Fault("a pass needs a number: #pragma pass 14 name");
    m_pass.number = *number;
  }

  void Describe(const std::vector<std::string>& words) {
    const std::string& what = words[1];
    if (what == "keywords" && words.size() > 2) {
      std::vector<std::string> group(words.begin() + 2, words.end());
      auto& known = m_result.keywords;  // a part may be included by several passes
      if (std::find(known.begin(), known.end(), group) == known.end()) known.push_back(std::move(group));
    } else if (what == "value" && words.size() > 3) {
      // A later line for the same name replaces the earlier one. However the words were spaced,
      // single spaces join them.
      std::string& value = m_result.values[words[2]];
      value = words[3];
      for (size_t i = 4; i < words.size(); ++i) value += " " + words[i];
    } else if (what == "order" && words.size() == 3 && Number<int>(words[2])) {
      m_result.order = *Number<int>(words[2]);
    } else if (what == "draw") {
      for (size_t i = 2; i < words.size(); ++i) Draw(words[i]);
    } else {
      Fault("what does \"{}\" mean? See engine/render/shader_text.h", what);
    }
  }

  void Draw(const std::string& setting) {
    ShaderPass& pass = m_hasPasses ? m_pass : m_common;
    const size_t equals = std::min(setting.find('='), setting.size());
    const std::string name = setting.substr(0, equals);
    // Without a "=" the value is empty; the min keeps substr from throwing beyond the end.
    // "offset=1.5,2" gives the name offset and the value 1.5,2.
    const std::string value = setting.substr(std::min(equals + 1, setting.size()));
    const auto choose = [&](auto& target, auto choices) {
      for (const auto& [word, choice] : choices) {
        if (word == value) {
          target = choice;
          return;
        }
      }
      Fault("{} can't be \"{}\"", name, value);
    };
    using Blend = ShaderPass::Blend;
    using Cull = ShaderPass::Cull;
    if (name == "blend") {
      choose(pass.blend, std::map<std::string, Blend>{{"off", Blend::Off},
                                                      {"alpha", Blend::Alpha},
                                                      {"add", Blend::Add},
                                                      {"premultiplied", Blend::Premultiplied},
                                                      {"multiply", Blend::Multiply}});
    } else if (name == "cull") {
      choose(pass.cull, std::map<std::string, Cull>{{"back", Cull::Back}, {"front", Cull::Front}, {"off", Cull::Off}});
    } else if (name == "depth") {
      // Both flags are chosen as one, in a copy, so an unknown word leaves them as they were.
      std::pair depth(pass.testsDepth, pass.writesDepth);
      choose(depth,
             std::map<std::string, std::pair<bool, bool>>{
                 {"on", {true, true}}, {"test", {true, false}}, {"write", {false, true}}, {"off", {false, false}}});
      std::tie(pass.testsDepth, pass.writesDepth) = depth;
    } else if (name == "offset") {
      const size_t comma = std::min(value.find(','), value.size());
      const auto slope = Number<float>(value.substr(0, comma));
      const auto shift = Number<float>(value.substr(std::min(comma + 1, value.size())));
      if (!slope || !shift) return Fault("offset needs two numbers: offset=1.5,2");
      pass.depthSlope = *slope;
      pass.depthShift = *shift;
    } else if (name == "role") {
      pass.role = value;
    } else {
      Fault("there is no setting \"{}\": blend, cull, depth, offset, role", name);
    }
  }

  ShaderText& m_result;
  const ShaderText::Read& m_read;
  ShaderPass m_common;
  ShaderPass m_pass;
  bool m_hasPasses = false;
  std::string m_text;
  std::string m_where;
};

}  // namespace

ShaderText ShaderText::Parse(std::string_view name, std::string_view text, const Read& read) {
  ShaderText result;
  result.name = name;
  Parser parser(result, read);
  parser.File(name, text);
  parser.Finish();
  return result;
}
