// Lays every screen out in every language, as narrow as a window gets, and names the texts that are cut or leave what they
// stand on, and drawings that don't exist. Only the interface's own components run meanwhile.
#pragma once
#include <set>
#include <string>
#include <vector>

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

    std::set<std::string> found;
};
