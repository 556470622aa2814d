#include "engine/view/Window.h"
#include "engine/input/Input.h"
#include "engine/system/Application.h"
#include "engine/system/Folders.h"
#include "engine/view/Desktop.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/Screen.h"
#include "engine/view/draw/Shader.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>
#include <epoxy/gl.h>
#include <malloc.h>
#include <future>
#define STB_IMAGE_WRITE_IMPLEMENTATION  // this file holds the library's code
#include <stb/stb_image_write.h>
#include <stdexcept>

/// False if SDL chose a driver that shows nothing, as it does without a display: the game would run unseen.
static bool HasDisplay() {
    std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

static SDL_Surface* ReadTitle() {
    SDL_Surface* file = IMG_Load((Folders::Game() / "content/look/title.jpg").c_str());
    SDL_Surface* title = file ? SDL_ConvertSurfaceFormat(file, SDL_PIXELFORMAT_BGRA32, 0) : nullptr;
    SDL_FreeSurface(file);
    return title;
}

static void ShowIcon(SDL_Window* window) {
    SDL_RWops* source = SDL_RWFromFile((Folders::Game() / "content/look/icon.svg").c_str(), "rb");
    SDL_Surface* icon = source ? IMG_LoadSizedSVG_RW(source, 128, 128) : nullptr;
    if (icon) SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
    if (source) SDL_RWclose(source);
}

/// The middle of the display's free room, or a little higher, since the title bar comes on top. Unless another size is wished, the window has
/// the usual one, as large as the desktop shows all else, and shrunk in proportion where there is less room. A tenth of it is left for the
/// title bar and, since Wayland doesn't tell how much panels take, for those, too.
static SDL_Rect FindPlace(std::optional<Vector2Int> wished) {
    SDL_Rect room{};
    SDL_GetDisplayUsableBounds(0, &room);
    Vector2 usual = Screen::usualSize, shares = 0.9f * Vector2(room.w, room.h) / usual;
    Vector2Int size = wished.value_or(usual * std::min({Desktop::GetScale(), shares.x, shares.y}));
    return {room.x + (room.w - size.x) / 2, room.y + std::max(0, (room.h * 19 / 20 - size.y) / 2), size.x, size.y};
}

/// What KeepPlace() has stored. It outlives the game, for the window with which the game begins again.
static std::optional<SDL_Rect> keptPlace;
static bool isKeptMaximized = false;

void Window::KeepPlace() const {
    isKeptMaximized = SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
    if (isKeptMaximized) return;
    SDL_Rect& place = keptPlace.emplace();
    int top = 0, left = 0;
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetWindowSize(window, &place.w, &place.h);
    SDL_GetWindowBordersSize(window, &top, &left, nullptr, nullptr);
    place.x -= left;  // a new window is placed with its frame
    place.y -= top;
}

/// A maximized window gets its size from the desktop only when it is shown, and OpenGL would go on with the earlier one for a while.
static void ShowMaximized(SDL_Window* window) {
    SDL_ShowWindow(window);
    SDL_PumpEvents();
}

Window::Window(std::optional<Vector2Int> size, bool isVisible) : isVisible(isVisible) {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);  // drawing without a graphics card allocates megabytes each frame: don't return them to the system
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    if (!isVisible) SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    std::future<SDL_Surface*> title;
    if (isVisible) title = std::async(std::launch::async, ReadTitle);
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, isVisible ? "0" : "1");  // without a window nothing polls SDL's quit event
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) || (isVisible && !HasDisplay()))
        throw std::runtime_error(std::string("there is no display to open a window on; --headless plays without one. ") + SDL_GetError());
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_Rect usual = FindPlace(isVisible ? size : size.value_or(Screen::usualSize)), place = std::exchange(keptPlace, {}).value_or(usual);
    window = SDL_CreateWindow("Ashwalk", place.x, place.y, place.w, place.h,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_ALLOW_HIGHDPI | (isVisible ? SDL_WINDOW_RESIZABLE : 0) |
                                  (std::exchange(isKeptMaximized, false) ? SDL_WINDOW_MAXIMIZED : 0));
    if (window && SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED) ShowMaximized(window);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!context) throw WeakGraphics(std::string("this machine can't draw with OpenGL 3.3: ") + SDL_GetError());
    if (!epoxy_has_gl_extension("GL_ARB_base_instance")) throw WeakGraphics("this machine's OpenGL is too old: it lacks GL_ARB_base_instance");
    keepsPicture = std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).find("llvmpipe") != std::string_view::npos;
    SDL_GL_SetSwapInterval(1);
    glGenRenderbuffers(1, &color);
    glGenFramebuffers(1, &frame);
    if (isVisible) {
        ShowTitle(title.get(), GetPixels());
        ShowIcon(window);
    }
}

Window::~Window() {
    Desktop::ForgetSight();
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

static void Clear() {
    glClearColor(0.1f, 0.07f, 0.05f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

/// Shows the title picture, a ready file, until the game can draw. It is as high as the window and in its middle, as the game draws it.
void Window::ShowTitle(SDL_Surface* title, Vector2Int size) {
    if (title) {
        unsigned texture = 0;
        glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        // GL_RGBA keeps the window's own order of colours, unlike GL_RGBA8: so without a graphics card the blit is a plain copy.
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, title->w, title->h, 0, GL_BGRA, GL_UNSIGNED_BYTE, title->pixels);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        Clear();
        int width = title->w * size.y / title->h, left = (size.x - width) / 2;
        glBlitFramebuffer(0, title->h, title->w, 0, left, 0, left + width, size.y, GL_COLOR_BUFFER_BIT, title->h == size.y ? GL_NEAREST : GL_LINEAR);
        Swap();
        glDeleteTextures(1, &texture);
    }
    SDL_FreeSurface(title);
}

void Window::LetGo() const { SDL_GL_MakeCurrent(window, nullptr); }

void Window::Take() const { SDL_GL_MakeCurrent(window, context); }

Vector2Int Window::GetPixels() const {
    Vector2Int size{0};
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return size;
}

/// Also called whenever the window was moved, since it may be on another display then.
void Window::TellScreen() const {
    Statics<Screen>().SetSize(GetPixels());
    SDL_DisplayMode mode{};
    bool isKnown = SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(window), 0), &mode) == 0;
    Statics<Screen>().refreshRate = isKnown ? mode.refresh_rate : 0;
}

/// SDL counts pixels from the upper left, the game from the lower left.
static Vector2 ToScreen(float x, float y) { return {x, Screen::GetSize().y - y}; }

/// Wayland counts the mouse's way in units that are larger than pixels where the display enlarges all windows.
static Vector2 MouseToScreen(Sint32 x, Sint32 y) {
    int height = 0;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), nullptr, &height);
    float pixels = Screen::GetSize().y / float(std::max(height, 1));
    return ToScreen(float(x) * pixels, float(y) * pixels);
}

static void TakeMouse(const SDL_Event& event, Input& input) {
    if (event.type == SDL_MOUSEMOTION && event.motion.which != SDL_TOUCH_MOUSEID)
        input.MovePointer(MouseToScreen(event.motion.x, event.motion.y));
    else if (event.type == SDL_MOUSEBUTTONDOWN && event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID)
        input.BeginTouch(Input::mouse, MouseToScreen(event.button.x, event.button.y));
    else if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID)
        input.EndTouch(Input::mouse, MouseToScreen(event.button.x, event.button.y));
    else if (event.type == SDL_MOUSEWHEEL)
        input.Turn(event.wheel.preciseY);
}

/// True if the left button was let go while the window was hidden: SDL still takes it for pressed, and ignores the next press.
static bool HasMissedRelease() {
    return SDL_GetMouseState(nullptr, nullptr) & ~SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
}

static void TakeFinger(const SDL_TouchFingerEvent& finger, Input& input) {
    Vector2 size = Screen::GetSize(), at = ToScreen(finger.x * size.x, finger.y * size.y);
    int id = int(finger.fingerId & 0xFFFF);
    if (finger.type == SDL_FINGERDOWN) input.BeginTouch(id, at);
    else if (finger.type == SDL_FINGERUP) input.EndTouch(id, at);
    else input.MoveTouch(id, at);
}

/// Pauses the game while nobody can see the window.
void Window::FollowSight(Application& game) {
    bool isNowHidden = SDL_GetWindowFlags(window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED) || Desktop::Hides(window);
    if (!isShown || std::exchange(isHidden, isNowHidden) == isNowHidden) return;
    game.Pause(isHidden);
    if (!isHidden) missesPress = HasMissedRelease();
}

void Window::Poll(Application& game) {
    SDL_PumpEvents();
    FollowSight(game);
    auto& input = Statics<Input>();
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT: game.Pause(true); game.Quit(); break;  // pauses first, as a phone does: then reminders are scheduled
            case SDL_KEYDOWN: if (!event.key.repeat) input.PressKey(SDL_GetKeyName(event.key.keysym.sym)); break;
            case SDL_KEYUP: input.ReleaseKey(SDL_GetKeyName(event.key.keysym.sym)); break;
            case SDL_FINGERDOWN: case SDL_FINGERUP: case SDL_FINGERMOTION: TakeFinger(event.tfinger, input); break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    case SDL_WINDOWEVENT_SIZE_CHANGED: case SDL_WINDOWEVENT_MOVED: TellScreen(); break;
                    case SDL_WINDOWEVENT_FOCUS_GAINED: game.Focus(hasFocus = true); break;
                    case SDL_WINDOWEVENT_FOCUS_LOST: game.Focus(hasFocus = false); break;
                }
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT && std::exchange(missesPress, false))
                    input.BeginTouch(Input::mouse, MouseToScreen(event.button.x, event.button.y));
                TakeMouse(event, input);
                break;
            default: TakeMouse(event, input);
        }
    }
}

void Window::FitBuffer() {
    Vector2Int size = Statics<Screen>().size;
    if (size == bufferSize) return;
    bufferSize = size;
    glBindRenderbuffer(GL_RENDERBUFFER, color);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, color);
}

void Window::BeginPicture(const Vector4& part) {
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    FitBuffer();
    glViewport(0, 0, bufferSize.x, bufferSize.y);
    // smooth edges reach half a pixel further
    Vector2Int low = glm::max(Vector2Int(part) - 1, 0), high = glm::min(Vector2Int(part.z, part.w) + 2, bufferSize);
    glScissor(low.x, low.y, high.x - low.x, high.y - low.y);
    glEnable(GL_SCISSOR_TEST);
    Clear();
}

/// Without the focus, 30 pictures a second are enough.
void Window::ShowPicture() {
    glDisable(GL_SCISSOR_TEST);
    if (!isVisible) return glFinish();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, bufferSize.x, bufferSize.y, 0, 0, bufferSize.x, bufferSize.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glFlush();  // the graphics card draws while we wait
    int wanted = Statics<GraphicsQuality>().targetFrameRate;
    rhythm.Wait(Statics<Screen>().refreshRate, hasFocus ? wanted : std::min(wanted, 30));
    Swap();
    rhythm.NoteShown();
}

void Window::Swap() {
    if (!std::exchange(isShown, true)) SDL_ShowWindow(window);  // the window stays hidden until it has a picture
    Desktop::ExpectSight(window);
    SDL_GL_SwapWindow(window);
}

void Window::Save(const std::filesystem::path& png) const {
    std::vector<unsigned char> pixels(std::size_t(bufferSize.x) * std::size_t(bufferSize.y) * 3);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, bufferSize.x, bufferSize.y, GL_RGB, GL_UNSIGNED_BYTE, pixels.data());
    stbi_flip_vertically_on_write(1);
    if (!stbi_write_png(png.c_str(), bufferSize.x, bufferSize.y, 3, pixels.data(), bufferSize.x * 3))
        throw std::runtime_error("the picture can't be written to " + png.string());
}
