#include "engine/view/draw/Shader.h"
#include <epoxy/gl.h>
#include <errno.h>

WeakGraphics::WeakGraphics(const std::string& why)
    : runtime_error(why + "\nTo draw without the graphics card, start the game with\nSDL_VIDEO_X11_FORCE_EGL=1 LIBGL_ALWAYS_SOFTWARE=1 " +
                    program_invocation_name) {}

Shader::Shader(std::string_view name, std::string_view vertex, std::string_view fragment, std::string_view defines) : program(glCreateProgram()) {
    for (auto [kind, text] : {std::pair{GL_VERTEX_SHADER, vertex}, {GL_FRAGMENT_SHADER, fragment}}) {
        std::string source = "#version 330 core\n"
                             "#extension GL_ARB_texture_gather : require\n"
                             "#extension GL_ARB_derivative_control : enable\n" + std::string(defines) + std::string(text);
        const char* start = source.c_str();
        unsigned shader = glCreateShader(GLenum(kind));
        glShaderSource(shader, 1, &start, nullptr);
        glCompileShader(shader);
        int isFine = 0;
        glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
        char log[2000] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        if (!isFine) throw WeakGraphics("the graphics card refuses " + std::string(name) + ": " + log);
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
}
Shader::~Shader() { glDeleteProgram(program); }

void Shader::Use() const { glUseProgram(program); }
void Shader::SetTexture(const char* name, int unit) const { glUniform1i(glGetUniformLocation(program, name), unit); }
void Shader::Set(const char* name, float value) const { glUniform1f(glGetUniformLocation(program, name), value); }
void Shader::Set(const char* name, Vector2 value) const { glUniform2f(glGetUniformLocation(program, name), value.x, value.y); }
void Shader::Set(const char* name, Vector3 value) const { glUniform3f(glGetUniformLocation(program, name), value.x, value.y, value.z); }
void Shader::Set(const char* name, const Matrix& value) const { glUniformMatrix4fv(glGetUniformLocation(program, name), 1, GL_FALSE, &value[0][0]); }
void Shader::Set(const char* name, std::span<const Vector3> values) const {
    glUniform3fv(glGetUniformLocation(program, name), GLsizei(values.size()), &values[0].x);
}
void Shader::Set(const char* name, std::span<const Vector4> values) const {
    glUniform4fv(glGetUniformLocation(program, name), GLsizei(values.size()), &values[0].x);
}

void SmoothTexture(unsigned kind) {
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(kind, filter, GL_LINEAR);
}

DrawTarget::~DrawTarget() {
    if (!frame) return;
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &texture);
    glDeleteRenderbuffers(1, &depth);
}

void DrawTarget::Begin(Vector2Int wanted) {
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenTextures(1, &texture);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, wanted.x, wanted.y);
    if (size == wanted) return;
    size = wanted;
    glBindTexture(GL_TEXTURE_2D, texture);
    SmoothTexture(GL_TEXTURE_2D);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    if (!hasDepth) return;
    if (!depth) glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}
