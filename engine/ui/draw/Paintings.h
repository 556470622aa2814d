// Large drawings of many colours, such as a map: SVG files in content/. Each is rendered in the background, once for every size
// that is needed, so that it is sharp from near and smooth from afar. Until then the largest size that is ready is shown.
#pragma once
#include <cstdint>
#include <future>
#include <map>
#include <string>
#include <vector>

class Paintings {
public:
    Paintings() = default;
    Paintings(const Paintings&) = delete;
    ~Paintings();

    static std::string FindFile(const std::string& name);  // the path of the file, or "" if there is none
    /// The texture of a painting that is shown so wide; its first row is the lowest. 0 until the first size is painted.
    unsigned Get(const std::string& name, float pixelsWide);
    /// To be called in each frame. Drops large sizes that nobody has looked at for a minute; the smallest stays, to be shown at once.
    void DropUnused();

private:
    static constexpr int step = 1024, mostSteps = 3;
    struct Sheet {
        int width = 0, height = 0;
        std::vector<std::uint32_t> pixels;
    };
    struct Size {
        std::future<Sheet> coming;
        unsigned texture = 0;
        double lastUse = 0;  // Time::Unscaled()
    };
    static Sheet Paint(std::string file, int width);
    static unsigned Send(const Sheet&);

    std::map<std::string, std::map<int, Size>> all;  // by name and width
};
