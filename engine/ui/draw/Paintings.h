// Large drawings of many colours, such as a map: SVG files in content/. Each is painted in the background, once in every size that is
// needed, so that it is sharp from near and smooth from afar. Until then the nearest other size is shown.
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

    static std::string FindFile(const std::string& name);  // empty if there is none
    /// A texture, its lower left first, for one that is seen so wide; 0 until the first is painted.
    unsigned Get(const std::string& name, float pixelsWide);

private:
    static constexpr int step = 1024, mostSteps = 3;
    struct Sheet {
        int width = 0, height = 0;
        std::vector<std::uint32_t> pixels;
    };
    struct Size {
        std::future<Sheet> coming;
        unsigned texture = 0;
    };
    static Sheet Paint(std::string file, int width);
    static unsigned Send(const Sheet&);

    std::map<std::string, std::map<int, Size>> all;  // by name and width
};
