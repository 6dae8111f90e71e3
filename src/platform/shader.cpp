/*
 * Builds a GLSL program around an author's pixel function and feeds its inputs. The constructor
 * checks the text for that function, compiles and links, then lets findInputs and findReach gather
 * from the text and the program which inputs there are and how far the shader draws. Both send
 * methods look names up in that table, and flush the renderer before they change an input, so that
 * what was drawn earlier keeps the earlier value. Numbers go to the program at once, a texture is
 * just noted in the table.
 */
#include "platform/shader.hpp"

#include <algorithm>
#include <cctype>
#include <regex>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "platform/gl.hpp"
#include "platform/graphics.hpp"

namespace platform {

// view_ scales by its xy and shifts by its zw: a corner at x = 400 with a scale of 0.0025 and a
// shift of -1 lands on 0, the middle. `position` takes the corner before that and so stays in the
// caller's units.
static const std::string vertex_source = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 texture_place;
layout(location = 2) in vec4 vertex_color;
uniform vec4 view_;
out vec2 position, uv_;
out vec4 color_;
void main() {
  position = corner;
  uv_ = texture_place;
  color_ = vertex_color;
  gl_Position = vec4(corner * view_.xy + view_.zw, 0, 1);
}
)";

// The names that end in "_" are the renderer's own.
static const std::string pixel_head = R"(
uniform sampler2D picture;
in vec2 position, uv_;
in vec4 color_;
out vec4 result_;
vec4 pixel(vec2 uv, vec4 color);
void main() { result_ = pixel(uv_, color_); }
#line 1
)";

// GLSL wants the version before all other code, so it is put in front here and the sources do
// without. The precisions are needed by GLSL ES, which has no default for floats in a fragment
// shader; desktop GLSL accepts them.
static std::string withVersion(const std::string& source) {
  const std::string version = epoxy_is_desktop_gl() ? "#version 330 core\n" : "#version 300 es\n";
  return version + "precision highp float;\nprecision highp int;\nprecision highp sampler2D;\n" + source;
}

// Drivers give a line as "0:12(3): error: …" or "0(12) : error …". Their first complaint comes first, as a script's
// error would: the others mostly follow from it.
static std::string readable(std::string log, const std::string& name) {
  // With the name "glow", "0:12(3): error: bad" becomes "glow:12: bad", and "0(12) : error X"
  // becomes "glow:12: error X". Multiline lets ^ match at each line of the log.
  static const std::regex place(R"(^(ERROR: )?0[:(](\d{1,9})[^ ]{0,16} ?:? ?(error: )?)", std::regex::multiline);
  while (!log.empty() && std::isspace(static_cast<unsigned char>(log.back()))) log.pop_back();
  if (!std::regex_search(log, place)) return "The shader \"" + name + "\" has an error: " + log;
  return std::regex_replace(log, place, name + ":$2: ");
}

// Names, numbers and single signs; no comments.
static std::vector<std::string_view> wordsOf(std::string_view source) {
  const auto isLetter = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
  // The words are views into `source` and are valid no longer than its text.
  std::vector<std::string_view> words;
  while (!source.empty()) {
    const bool is_comment = source.starts_with("//") || source.starts_with("/*");
    // At least 1, so that a sign or a space is taken alone and the loop moves on: "a[2]" gives a,
    // [, 2 and ].
    size_t length = std::max<size_t>(std::ranges::find_if_not(source, isLetter) - source.begin(), 1);
    if (is_comment) {
      const std::string_view end = source[1] == '/' ? "\n" : "*/";
      length = std::min(source.find(end, 2), source.size() - end.size()) + end.size();
    } else if (!std::isspace(static_cast<unsigned char>(source[0]))) {
      words.push_back(source.substr(0, length));
    }
    source.remove_prefix(length);
  }
  return words;
}

static bool hasEntry(std::string_view source) {
  constexpr std::string_view any_name, wanted[] = {"vec4", "pixel", "(", "vec2", any_name, ",", "vec4", any_name, ")"};
  std::vector<std::string_view> words = wordsOf(source);
  // The qualifier may stand before either parameter without changing the meaning, so it is left
  // out of the comparison.
  std::erase(words, "in");
  const auto fits = [&](std::string_view word, std::string_view pattern) {
    return pattern == any_name || word == pattern;
  };
  // Compares word by word, so spaces, line breaks and comments in between don't matter, while the
  // parameters may have any names.
  return !std::ranges::search(words, wanted, fits).empty();
}

// "uniform highp float a[2], b = f(1, 2);" declares a and b: in each part, the last word before any "[" or "=".
static std::vector<std::string> declaredInputs(std::string_view source) {
  std::vector<std::string> names;
  std::string_view name;
  bool declaring = false, in_value = false;
  int brackets = 0;
  // In the example above, "highp", "float" and "a" each replace `name`, and what stands in
  // brackets is passed over. The comma stores "a". After the "=" the name stays "b", also past the
  // comma within f(1, 2), until the semicolon stores it.
  for (const std::string_view word : wordsOf(source)) {
    declaring |= word == "uniform";
    if (!declaring) continue;
    if (word == "(" || word == "[") {
      ++brackets;
    } else if (word == ")" || word == "]") {
      --brackets;
    } else if (brackets == 0 && (word == "," || word == ";")) {
      names.emplace_back(name);
      // A comma goes on with the same declaration, a semicolon waits for the next "uniform".
      declaring = word == ",";
      in_value = false;
    } else if (brackets == 0 && !in_value) {
      in_value = word == "=";
      if (!in_value) name = word;
    }
  }
  return names;
}

static unsigned compile(unsigned kind, const std::string& source, const std::string& name) {
  const std::string text = withVersion(source);
  const char* start = text.c_str();
  const unsigned shader = glCreateShader(kind);
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  int good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return shader;
  char log[4096] = "";
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  glDeleteShader(shader);
  throw std::runtime_error(readable(log, name));
}

Shader::Shader(const std::string& name, std::string_view source) : name_(name) {
  const std::string text(source);
  // Tested before compiling, so that a missing function gives this message and not a driver's
  // complaint about the head that calls it.
  if (!hasEntry(text)) {
    throw std::runtime_error("The shader \"" + name + "\" needs a function vec4 pixel(vec2 uv, vec4 color)");
  }
  const unsigned vertex = compile(GL_VERTEX_SHADER, vertex_source, name);
  const unsigned fragment = compile(GL_FRAGMENT_SHADER, pixel_head + text, name);
  program_ = glCreateProgram();
  glAttachShader(program_, vertex);
  glAttachShader(program_, fragment);
  glLinkProgram(program_);
  // Attached shaders live on until the program goes; this just gives up our hold on them.
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  int good = 0;
  glGetProgramiv(program_, GL_LINK_STATUS, &good);
  if (!good) {
    char log[4096] = "";
    glGetProgramInfoLog(program_, sizeof log, nullptr, log);
    // No destructor runs for an object whose constructor throws, so the program has to go here.
    glDeleteProgram(program_);
    throw std::runtime_error(readable(log, name));
  }
  view_ = glGetUniformLocation(program_, "view_");
  findInputs(text);
  findReach(text);
}

Shader::~Shader() {
  // The program goes with its context, and afterwards its number means nothing.
  if (context_.lives()) glDeleteProgram(program_);
}

void Shader::findInputs(const std::string& source) {
  // Drivers leave unused uniforms out of the list read below. Entering the declared names first
  // keeps those known, with location -1, which send accepts and ignores.
  for (const std::string& name : declaredInputs(source)) inputs_[name] = {};

  glUseProgram(program_);
  // Units for the author's pictures start at 1: `picture` is never set here and so stays at 0, the
  // value a uniform has after linking.
  int count = 0, units = 1;
  glGetProgramiv(program_, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; i++) {
    char text[256] = "";
    Input input;
    glGetActiveUniform(program_, i, sizeof text, nullptr, &input.count, &input.type, text);
    std::string name = text;
    // Arrays are listed as "a[0]", but are sent and declared as "a".
    if (name.ends_with("[0]")) name.resize(name.size() - 3);
    if (name == "picture" || name.ends_with("_")) continue;
    input.location = glGetUniformLocation(program_, text);
    // glUniform1i writes to the program in use, hence glUseProgram above. The unit of a sampler is
    // fixed from here on.
    if (input.type == GL_SAMPLER_2D) glUniform1i(input.location, input.unit = units++);
    inputs_[name] = input;
  }
}

void Shader::findReach(const std::string& source) {
  constexpr std::string_view promise[] = {"#", "pragma", "reach"};
  constexpr size_t most_digits = 5;
  std::istringstream lines(source);
  for (std::string line; std::getline(lines, line);) {
    const std::vector<std::string_view> words = wordsOf(line);
    if (words.size() < 4 || !std::equal(std::begin(promise), std::end(promise), words.begin())) continue;
    const std::string number(words[3]);
    // Five digits can't overflow std::stoi. A line that doesn't fit is passed over, and the first
    // that does wins: "-4" fails, as its fourth word is the sign.
    if (number.size() > most_digits || number.find_first_not_of("0123456789") != number.npos) continue;
    gaps_ = Gaps::transparent;
    reach_ = std::stoi(number);
    return;
  }
}

Shader::Input& Shader::find(const std::string& input) {
  const auto found = inputs_.find(input);
  if (found != inputs_.end()) return found->second;
  std::string known;
  for (const auto& [name, ignored] : inputs_) known += (known.empty() ? "" : ", ") + name;
  throw std::runtime_error("The shader \"" + name_ + "\" has no input \"" + input + "\"" +
                           (known.empty() ? "; it has none" : "; it has " + known));
}

void Shader::send(const std::string& name, const TextureRef& texture) {
  Input& input = find(name);
  if (input.location < 0) return;
  if (input.type != GL_SAMPLER_2D) {
    throw std::runtime_error("The input \"" + name + "\" of the shader \"" + name_ + "\" takes numbers, not a picture");
  }
  // The same texture again changes nothing, so it needs no flush.
  if (input.texture == texture) return;
  Graphics::current().flush();
  input.texture = texture;
}

// How many numbers an input of each kind holds, in rows and columns.
struct Kind {
  unsigned type;
  // A vector is one column. More than one marks a matrix, whose numbers have to be turned.
  int columns, rows;
  bool whole;
};
// A kind added here needs its own case in the switch of send as well, since the default there
// sends single ints.
static constexpr Kind kinds[] = {
    {GL_FLOAT, 1, 1, false},      {GL_FLOAT_VEC2, 1, 2, false}, {GL_FLOAT_VEC3, 1, 3, false},
    {GL_FLOAT_VEC4, 1, 4, false}, {GL_FLOAT_MAT2, 2, 2, false}, {GL_FLOAT_MAT3, 3, 3, false},
    {GL_FLOAT_MAT4, 4, 4, false}, {GL_INT, 1, 1, true},         {GL_INT_VEC2, 1, 2, true},
    {GL_INT_VEC3, 1, 3, true},    {GL_INT_VEC4, 1, 4, true},    {GL_BOOL, 1, 1, true},
};

void Shader::send(const std::string& name, std::span<const float> numbers) {
  Input& input = find(name);
  if (input.location < 0) return;
  const auto kind = std::ranges::find(kinds, input.type, &Kind::type);
  const auto fail = [&](const std::string& problem) {
    throw std::runtime_error("The input \"" + name + "\" of the shader \"" + name_ + "\" " + problem);
  };
  if (input.type == GL_SAMPLER_2D) fail("takes a picture, not numbers");
  if (kind == std::end(kinds)) fail("is of a kind that can't be sent");

  const int each = kind->columns * kind->rows, given = int(numbers.size());
  // An array may be sent in part, from its first element: for vec3 a[4], 3, 6, 9 or 12 numbers
  // will do, but not 7 or 15. Elements beyond those given keep their values.
  if (given == 0 || given % each != 0 || given / each > input.count) {
    fail("takes " + std::to_string(each * input.count) + " numbers, not " + std::to_string(given));
  }
  Graphics::current().flush();
  // Comes after the flush, as drawing may leave another program in use.
  glUseProgram(program_);
  const int count = given / each, location = input.location;
  std::vector<int> whole;
  // The fraction is cut off: 2.9 is sent as 2.
  if (kind->whole) whole.assign(numbers.begin(), numbers.end());
  // Matrices arrive row by row and are kept column by column.
  std::vector<float> turned(kind->columns > 1 ? given : 0);
  for (int i = 0; i < int(turned.size()); i++) {
    const int row = i % each / kind->columns, column = i % kind->columns;
    // The first term skips the matrices before this one. In a 2 x 2 matrix, number 1 lies in row
    // 0, column 1 and goes to 1 * 2 + 0 = 2, so 1 2 3 4 becomes 1 3 2 4.
    turned[i / each * each + column * kind->rows + row] = numbers[i];
  }
  switch (input.type) {
    case GL_FLOAT:
      return glUniform1fv(location, count, numbers.data());
    case GL_FLOAT_VEC2:
      return glUniform2fv(location, count, numbers.data());
    case GL_FLOAT_VEC3:
      return glUniform3fv(location, count, numbers.data());
    case GL_FLOAT_VEC4:
      return glUniform4fv(location, count, numbers.data());
    case GL_FLOAT_MAT2:
      return glUniformMatrix2fv(location, count, false, turned.data());
    case GL_FLOAT_MAT3:
      return glUniformMatrix3fv(location, count, false, turned.data());
    case GL_FLOAT_MAT4:
      return glUniformMatrix4fv(location, count, false, turned.data());
    case GL_INT_VEC2:
      return glUniform2iv(location, count, whole.data());
    case GL_INT_VEC3:
      return glUniform3iv(location, count, whole.data());
    case GL_INT_VEC4:
      return glUniform4iv(location, count, whole.data());
    default:
      // GL_INT and GL_BOOL arrive here; kinds outside the table have failed above.
      return glUniform1iv(location, count, whole.data());
  }
}

}  // namespace platform
