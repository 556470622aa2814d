// The part of --check-content that looks at screens. Lays out every screen in every language in the smallest window, and reports
// texts that are cut or stick out of their surface; and, in a small and in a wide window, buttons that no finger can reach. Only
// the interface's own components run meanwhile.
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
