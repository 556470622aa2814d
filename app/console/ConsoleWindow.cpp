/*
 * Builds the console from templates and turns taps into commands. The digit keys edit one shared
 * value, and a command's button joins its name to that value and hands the text to
 * AllCommands::Run. The value stays after a command, so the next button takes the same number.
 */
#include "app/console/ConsoleWindow.h"
#include "app/console/AllCommands.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

REGISTER(ConsoleWindow);

void ConsoleWindow::Open() {
    if (TheWorld().Find<ConsoleWindow>()) return;
    SceneObject& window = Statics<Content>().Find<Template>("Console")->Instantiate();
    window.GetOrAdd<Canvas>().SetOrder(1000);
    // Added last, because OnCreate looks for its rows among the template's objects.
    window.Add<ConsoleWindow>();
}

void ConsoleWindow::Close() { Destroy(GetObject()); }

void ConsoleWindow::OnCreate() {
    // The string_view leaves out the literal's closing null, which would otherwise get a key too.
    for (char key : std::string_view("12345C67890")) AddButton("Keys", "ConsoleKey", {key}, [this, key] { Type(key); });
    for (auto& [name, about] : AllCommands::GetAll())
        AddButton("Commands", "ConsoleCommand", about, [this, name] { Run(name); });
}

void ConsoleWindow::AddButton(const char* row, const char* look, const std::string& title, std::function<void()> does) {
    SceneObject& button = Statics<Content>().Find<Template>(look)->Instantiate(GetObject().FindDescendant(row));
    button.name = title;
    button.FindDescendant("Title")->Get<Label>()->SetText(title);
    button.Get<Button>()->onClick.Register(this, std::move(does));
}

// The first digit replaces a lone 0, so 3 and 0 give "30", not "030". Nine digits at most keep the
// number within a 32-bit int.
void ConsoleWindow::Type(char key) {
    if (key == 'C') value = "0";
    else if (value.size() < 9) value = value == "0" ? std::string{key} : value + key;
    Write("Value", value);
}

// An error is shown after the command's text instead of leaving the button's handler.
void ConsoleWindow::Run(const std::string& command) {
    std::string text = command + " " + value;
    try {
        AllCommands::Run(text);
        Write("Answer", text);
    } catch (const std::exception& error) {
        Write("Answer", text + ": " + error.what());
    }
}

void ConsoleWindow::Write(const char* label, const std::string& text) {
    GetObject().FindDescendant(label)->Get<Label>()->SetText(text);
}
