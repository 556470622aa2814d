#include "engine/ui/Label.h"
#include "engine/text/Ascii.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/draw/Brush.h"
#include "engine/ui/letters/Typesetter.h"
#include "engine/ui/look/Theme.h"

REGISTER_LOOK(Label);

static constexpr float lineHeight = 1.2f;  // a share of the type size

/// Whether a text that no texts.json has was probably meant as a key: "camp.Hire" is a mistake then, "camp" may be plain text.
static bool LooksLikeKey(std::string_view text) {
    std::size_t dot = text.find('.');
    auto isLetter = [](char c) { return Ascii::IsLetter(c) || c == '.' || c == '_'; };
    if (dot == text.npos || dot == 0 || dot + 1 >= text.size()) return false;
    return std::ranges::all_of(text, isLetter) && Ascii::IsUpper(text[dot + 1]);
}

void Label::FindMistakes(Mistakes& mistakes) const {
    const auto& texts = Statics<Texts>();
    if (!texts.Has(text.text) && !LooksLikeKey(text.text)) return;
    int values = int(with.all.size());
    if (auto why = texts.Judge(text.text, values, values); !why.empty()) mistakes.Add("text", why);
}

/// Retells all labels when the language changes. One handler for all, since there are thousands of labels.
struct LabelTeller : Object {
    LabelTeller() { Statics<Texts>().onLanguageChange.Register(this, &LabelTeller::TellAll); }
    void TellAll() {
        for (Label* label : TheWorld().FindAll<Label>(true)) label->Retell();
    }
};

void Label::OnCreate() {
    Graphic::OnCreate();
    if (!ink.look) ink = InkName("label");
    if (!tell && shown.empty()) Retell();
    Statics<LabelTeller>();
}

/// Shows the text again, in the present language. What designers wrote is looked up as a key; without one it is shown as it is.
void Label::Retell() {
    if (tell) return Show(tell());
    if (text.text.empty()) return;  // set by SetText, which knows no languages
    const auto& texts = Statics<Texts>();
    std::vector<TextValue> values(with.all.begin(), with.all.end());
    std::string_view pattern = texts.Has(text.text) ? texts.Get(text.text) : text.text;
    Show(values.empty() ? std::string(pattern) : FillText(pattern, std::span<const TextValue>(values)));
}

void Label::Tell(std::function<std::string()> how) {
    tell = std::move(how);
    Show(tell());
}

void Label::SetText(const std::string& plain) {
    tell = nullptr;
    text.text.clear();
    with.all.clear();
    if (shown != plain) Show(plain);
}

void Label::Show(std::string to) {
    if (shown == to && fitted.text) return;
    shown = std::move(to);
    fitted.text = nullptr;
    if (IsActiveAndEnabled()) GetElement().Resize();
}

void Label::SetInk(const std::string& name) {
    ink = InkName(name);
    fitted.text = nullptr;
    GetElement().Resize();
}
float Label::GetFontSize() const { return fontSize > 0 ? fontSize : ink.look ? ink.look->size : 0; }
void Label::SetFontSize(float units) {
    if (std::exchange(fontSize, units) != units) GetElement().Resize();
}
const TextLines& Label::GetLines() const {
    Layout::Get().Settle();
    return fitted;
}
bool Label::IsCut() const { return GetLines().isCut; }

float Label::MeasureWidth() {
    if (!ink.look) return 0;
    if (!fitted.text) fitted.text = Typesetter::Get().Shape(shown, ink.look->font);
    return fitted.text->width * GetFontSize();
}

float Label::FitHeight(float width) {
    if (!ink.look || shown.empty()) {
        fitted.lines.clear();
        return 0;
    }
    if (!fitted.text) MeasureWidth();
    Typesetter::Fit(fitted, width, GetFontSize(), lines);
    return float(fitted.lines.size()) * fitted.size * lineHeight;
}

void Label::Draw(Brush& brush, const Rect& room) {
    if (!fitted.text) return;
    float high = fitted.size * lineHeight, y = room.y + (room.height - high * float(fitted.lines.size() - 1)) / 2;
    float indent = fitted.text->indent * room.width, align = GetElement().GetAlign();
    for (const TextLine& line : fitted.lines) {
        brush.Line(fitted, line, {room.x + indent + (room.width - indent - line.width * fitted.size) * align, y}, *ink.look, tint);
        y += high;
    }
}
