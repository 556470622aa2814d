// Lays every screen out in every language, as narrow as a window gets, and names the texts that are cut or leave what they
// stand on, drawings that don't exist, and, in a small and in a wide window, the buttons that no finger gets at. Only the
// interface's own components run meanwhile.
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
    void CheckDrawing(const std::string& name, const std::string& where);
    void Check(const Template&);
    void Check(const Label&, const std::string& screen, std::string_view language);
    void Check(const Button&, const std::string& screen);

    std::set<std::string> found;
};
