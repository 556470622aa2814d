// The window of the developers' console: keys to type a number, and a button for each command, which takes that number.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class Label;

class ConsoleWindow : public Component {
public:
    static void Open();  // does nothing if it is already open
    void Close();
    FIELDS(ConsoleWindow, Component)
    OPERATIONS(ConsoleWindow, Close)

protected:
    void OnCreate() override;

private:
    void AddButton(const char* row, const char* look, const std::string& title, std::function<void()>);
    void Type(char key);  // a digit, or C to clear
    void Run(const std::string& command);
    void Write(const char* label, const std::string& text);

    std::string value = "0";
};
