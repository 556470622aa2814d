// A text on the screen, with pictures among its letters.
//   {"text": "Level {0}", "with": 37, "ink": "title"}    {"text": "camp.Hire", "lines": 2}
// If "text" is the key of a text in content/, that is shown in the player's language, else "text" itself. Tags: <sprite
// name=Ingot>, <color=#ff8a1f> or a colour of the palette, </color>, <b>, <i>, <size=120%>, <indent=5%>, <br>. A text that is too
// long for its lines shrinks to 70 percent at most; --check-content names those that are still too long.
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/TextLook.h"

class Label : public Graphic {
public:
    const std::string& GetText() const { return shown; }
    const std::string& GetWritten() const { return text.text; }  // what designers wrote: a key or plain text
    void SetText(const std::string& plain);  // cheap if the text is the same as before
    /// Shows a text of content/, and again in the new language when the player changes it.
    template <class Text, class... Values>
    void SetLocalized(const Text& text, const Values&... values) {
        Tell([=] { return std::string(text.Get(values...)); });
    }

    void SetInk(const std::string& name);
    float GetFontSize() const;
    void SetFontSize(float units);  // 0: the size of its ink

    const TextLines& GetLines() const;
    bool IsCut() const;      // too long for its room, even at 70 percent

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
