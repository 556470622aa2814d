// Lays every screen out in every language, as narrow as a window gets, and names the texts that are cut or leave what they
// stand on, and, in a small and in a wide window, the buttons that no finger gets at. Only the interface's own components
// run meanwhile.
#pragma once
#include <set>
#include <string>
#include <vector>

class Button;
class Element;
class Label;
class SceneObject;
class Template;

class ScreenCheck {
public:
    std::vector<std::string> Run();

private:
    void Check(const Template&);
    void Check(const Label&, const Template& screen, std::string_view language);
    void Check(const Button&, const Template& screen);

    std::set<std::string> found;
};
