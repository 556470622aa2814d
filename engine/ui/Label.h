// Letters on the screen, with pictures among them.
//   {"text": "Level {0}", "with": 37, "ink": "title"}    {"text": "camp.Hire", "lines": 2}
// A text of content/ that has such a key is shown in the player's language; any other stands as it is. Tags: <sprite name=Ingot>,
// <color=#ff8a1f> or a colour of the palette, </color>, <b>, <i>, <size=120%>, <indent=5%>, <br>. One that is too long for its
// lines shrinks to 70 percent; the content check names those that are still too long.
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/TextLook.h"

class Label : public Graphic {
public:
    const std::string& GetText() const { return shown; }
    const std::string& GetWritten() const { return text.text; }  // by designers: a key, or as it stands
    void SetText(const std::string& plain);  // the same one again costs nothing
    /// It follows the language.
    template <class Text, class... Values>
    void SetLocalized(const Text& text, const Values&... values) {
        Tell([=] { return std::string(text.Get(values...)); });
    }

    void SetInk(const std::string& name);
    float GetFontSize() const;
    void SetFontSize(float units);  // 0: the ink's own

    const TextLines& GetLines() const;
    bool IsCut() const;      // too long, even as small as it may get

    void FindMistakes(Mistakes&) const;
    FIELDS(Label, Graphic, text, with, ink, fontSize, lines)
    OPERATIONS(Label, SetText, SetInk, SetFontSize)

protected:
    void OnCreate() override;
    float MeasureWidth() override;
    float FitHeight(float width) override;
    void Draw(Brush&, const Rect& room) override;

private:
    friend struct LabelTeller;
    void Tell(std::function<std::string()>);
    void Retell();
    void Show(std::string);

    AnyText text;
    TextValues with;
    InkName ink;
    float fontSize = 0;
    int lines = 1;

    std::string shown;
    std::function<std::string()> tell;
    TextLines fitted;
};
