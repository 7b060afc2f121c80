/*
 * Compiles a pair of shaders at the first Use and hands values to their inputs. Compile attaches
 * both stages, links them and lets ListInputs build a table from property numbers to inputs, which
 * each Set looks up through Find. The setters act on whichever program GL has in use, so Use has
 * to come before them. The sources are kept, so a program whose GL name no longer exists is built
 * again at the next Use.
 */
#include "engine/gpu/shader_program.h"

#include <GLES3/gl3.h>
#include <array>
#include <stdexcept>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace Engine {

ShaderProgram::ShaderProgram(std::string name, std::string vertex, std::string fragment)
    : name_(std::move(name)), vertex_(std::move(vertex)), fragment_(std::move(fragment)) {}

void ShaderProgram::Use() {
  if (!program_.Exists()) Compile();
  glUseProgram(program_.Get());
}

void ShaderProgram::Compile() {
  Attach(GL_VERTEX_SHADER, vertex_);
  Attach(GL_FRAGMENT_SHADER, fragment_);
  glLinkProgram(program_.Get());
  GLint isLinked = 0;
  glGetProgramiv(program_.Get(), GL_LINK_STATUS, &isLinked);
  if (!isLinked) {
    std::array<char, 2000> words{};
    glGetProgramInfoLog(program_.Get(), words.size(), nullptr, words.data());
    // Without this, the next Use would find a program that exists and run it although it never
    // linked.
    program_.Release();
    throw std::runtime_error(Format("The shader {0} doesn't link: {1}", name_, std::string(words.data())));
  }
  ListInputs();
}

void ShaderProgram::Attach(uint32_t stage, const std::string& source) {
  const GLuint program = program_.Get();
  // The version has to stand on the very first line, so it goes ahead of the source. Fragment
  // shaders have no default precision for float, nor has sampler2DShadow in either stage.
  const std::array<const char*, 2> texts = {
      "#version 300 es\nprecision highp float; precision highp int;\n"
      "precision highp sampler2D; precision highp sampler2DShadow;\n",
      source.c_str()};
  const GLuint shader = glCreateShader(stage);
  glShaderSource(shader, texts.size(), texts.data(), nullptr);
  glCompileShader(shader);
  GLint isCompiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  std::array<char, 2000> words{};
  // Fetched while the shader surely exists: it is marked for deletion below and goes when the
  // program is released.
  glGetShaderInfoLog(shader, words.size(), nullptr, words.data());
  glAttachShader(program, shader);
  glDeleteShader(shader);  // it goes with the program
  if (isCompiled) return;
  program_.Release();
  throw std::runtime_error(Format("The shader {0} doesn't compile: {1}", name_, std::string(words.data())));
}

void ShaderProgram::ListInputs() {
  const GLuint program = program_.Get();
  inputs_.clear();
  placeOfInput_.clear();
  // glUniform1i below writes to the program in use, so this one must be in use before its samplers
  // get their units.
  glUseProgram(program);
  GLint count = 0, textureUnits = 0;
  glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
  for (GLint number = 0; number < count; ++number) {
    std::array<char, 128> letters{};
    GLint length = 0;
    GLenum type = 0;
    glGetActiveUniform(program, number, letters.size(), nullptr, &length, &type, letters.data());
    const std::string_view name = letters.data();  // an array is called "name[0]"
    const bool isTexture = type == GL_SAMPLER_2D || type == GL_SAMPLER_2D_SHADOW;
    // The name is cut at the bracket, so "lights[0]" is found as "lights". Only samplers use up
    // texture units: a float, a sampler, a matrix and a sampler get -1, 0, -1 and 1.
    const Input input{name.substr(0, name.find('[')), glGetUniformLocation(program, letters.data()), type,
                      isTexture ? textureUnits++ : -1};
    if (isTexture) glUniform1i(input.Location, input.TextureUnit);
    // Property number 5 in a table of 2 makes it grow to 6 places; 2 to 4 stay at -1, which Find
    // takes as not read.
    if (placeOfInput_.size() <= input.Id.Number()) placeOfInput_.resize(input.Id.Number() + 1, -1);
    placeOfInput_[input.Id.Number()] = number;
    inputs_.push_back(input);
  }
}

const ShaderProgram::Input* ShaderProgram::Find(PropertyId id) const {
  if (id.Number() >= placeOfInput_.size() || placeOfInput_[id.Number()] < 0) return nullptr;
  return &inputs_[placeOfInput_[id.Number()]];
}

void ShaderProgram::Set(PropertyId id, float number) {
  // Goes by way of the vectors, where the declared type decides: an int or bool input gets the
  // number as an integer.
  Set(id, Vector4(number));
}

void ShaderProgram::Set(PropertyId id, std::span<const Vector4> vectors) {
  const Input* input = Find(id);
  // An empty span has no front, so it must be turned away before the next line.
  if (!input || vectors.empty()) return;
  const float* numbers = &vectors.front().x;
  // Only a vec4 input takes the whole span, for arrays. The others read the first vector, and as
  // much of it as they declare: (1, 2, 3, 4) sets a vec2 to (1, 2).
  switch (input->Type) {
    case GL_FLOAT:
      return glUniform1fv(input->Location, 1, numbers);
    case GL_FLOAT_VEC2:
      return glUniform2fv(input->Location, 1, numbers);
    case GL_FLOAT_VEC3:
      return glUniform3fv(input->Location, 1, numbers);
    case GL_FLOAT_VEC4:
      return glUniform4fv(input->Location, static_cast<GLsizei>(vectors.size()), numbers);
    case GL_INT:
    case GL_BOOL:
      return glUniform1i(input->Location, ToInteger(*numbers));
    default:
      return;
  }
}

void ShaderProgram::Set(PropertyId id, const Matrix4& matrix) {
  const Input* input = Find(id);
  if (input && input->Type == GL_FLOAT_MAT4) glUniformMatrix4fv(input->Location, 1, GL_FALSE, &matrix[0][0]);
}

void ShaderProgram::Set(PropertyId id, const Texture& texture) {
  const Input* input = Find(id);
  if (!input || input->TextureUnit < 0) return;
  // Bind works on the active unit, so the unit that ListInputs gave this sampler has to be chosen
  // first.
  glActiveTexture(GL_TEXTURE0 + input->TextureUnit);
  texture.Bind();
}

void ShaderProgram::Reset(const Input& input) {
  // Textures and matrices are sorted out first, because the vector setter passes over their types.
  if (input.TextureUnit >= 0) return Set(input.Id, *Texture::White());
  if (input.Type == GL_FLOAT_MAT4) return Set(input.Id, Matrix4(1));
  Set(input.Id, 0.0f);
}

}  // namespace Engine
