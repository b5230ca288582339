/*
 * Builds a shader program from joined source text and sets its uniforms. The constructor compiles
 * both stages before it creates and links the program, and a failure in any of these steps ends in
 * an exception that carries the driver's log. Afterwards the object holds just the program's name,
 * and each `Set` looks up its uniform by name in the driver.
 */
#include "Engine/Drawing/Gl/GlProgram.h"

#include <stdexcept>

#include <epoxy/gl.h>
#include <fmt/format.h>
#include <glm/gtc/type_ptr.hpp>

namespace Corvalenta
{
namespace
{
GLuint Compile(GLenum stage, std::string_view name, std::string_view common, GlProgram::Pieces pieces)
{
    const GLuint shader = glCreateShader(stage);
    // The version line must come before all other code, so neither `common` nor a piece may bring
    // its own.
    const std::string source = fmt::format("#version 330 core\n{}{}", common, fmt::join(pieces, ""));
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled)
    {
        // The driver cuts a longer log to 1999 characters and a closing zero.
        char message[2000] = {};
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        glDeleteShader(shader);
        throw std::runtime_error(fmt::format("Shader {}: {}", name, message));
    }
    return shader;
}
}

GlProgram::GlProgram(std::string_view name, std::string_view common, Pieces vertex, Pieces fragment)
{
    const GLuint shaders[] = {Compile(GL_VERTEX_SHADER, name, common, vertex),
                              Compile(GL_FRAGMENT_SHADER, name, common, fragment)};
    _name = glCreateProgram();
    for (const GLuint shader : shaders)
    {
        glAttachShader(_name, shader);
        // An attached shader is only marked here and lives on until the program is deleted.
        glDeleteShader(shader);
    }
    glLinkProgram(_name);
    GLint isLinked = 0;
    glGetProgramiv(_name, GL_LINK_STATUS, &isLinked);
    if (!isLinked)
    {
        char message[2000] = {};
        glGetProgramInfoLog(_name, sizeof message, nullptr, message);
        throw std::runtime_error(fmt::format("Shader {}: {}", name, message));
    }
}

GlProgram::~GlProgram()
{
    glDeleteProgram(_name);
}

void GlProgram::Use() const
{
    glUseProgram(_name);
}

void GlProgram::Set(const char* uniform, int value) const
{
    // A name that the linked program lacks gives location -1, for which the driver skips the write
    // without an error.
    glUniform1i(glGetUniformLocation(_name, uniform), value);
}

void GlProgram::Set(const char* uniform, float value) const
{
    glUniform1f(glGetUniformLocation(_name, uniform), value);
}

void GlProgram::Set(const char* uniform, Vector2 value) const
{
    glUniform2f(glGetUniformLocation(_name, uniform), value.x, value.y);
}

void GlProgram::Set(const char* uniform, Vector3 value) const
{
    glUniform3f(glGetUniformLocation(_name, uniform), value.x, value.y, value.z);
}

void GlProgram::Set(const char* uniform, Vector4 value) const
{
    glUniform4f(glGetUniformLocation(_name, uniform), value.x, value.y, value.z, value.w);
}

void GlProgram::Set(const char* uniform, const Matrix4& value) const
{
    // No transposing, because glm stores matrices column by column, as the driver expects.
    glUniformMatrix4fv(glGetUniformLocation(_name, uniform), 1, GL_FALSE, glm::value_ptr(value));
}
}
