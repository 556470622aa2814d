#include "engine/figure/AnimatorController.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/system/Log.h"
#include <charconv>

REGISTER(AnimatorController);

void ValueIo<AnimatorParameter>::Read(AnimatorParameter& parameter, const JsonValue& from, Reader& reader) {
    parameter.value = from.IsTrue() ? 1 : float(from.GetNumber());
    switch (from.GetKind()) {
        case JsonKind::Bool: parameter.kind = AnimatorParameter::Bool; return;
        case JsonKind::Whole: parameter.kind = AnimatorParameter::Whole; return;
        case JsonKind::Float: parameter.kind = AnimatorParameter::Number; return;
        default: parameter.kind = AnimatorParameter::Trigger;
    }
    if (from.GetText() != "trigger") reader.AddProblem(from, "expected true, false, a number or \"trigger\"");
}
void ValueIo<AnimatorParameter>::Write(const AnimatorParameter&, JsonWriter& to, const Names&) { to.Null(); }

static std::string_view TrimmedOf(std::string_view text) {
    std::size_t first = text.find_first_not_of(' '), last = text.find_last_not_of(' ');
    return first == text.npos ? "" : text.substr(first, last - first + 1);
}

void ValueIo<AnimatorCondition>::Read(AnimatorCondition& condition, const JsonValue& from, Reader& reader) {
    if (!reader.Expect(from, JsonKind::Text, "a condition like \"Running\" or \"AttackNumber = 2\"")) return;
    std::string_view text = TrimmedOf(from.GetText());
    std::size_t sign = text.find_first_of("=<>", 1);
    if (sign == text.npos) {
        bool isNot = text.starts_with('!');
        condition = {std::string(TrimmedOf(text.substr(isNot))), isNot ? AnimatorCondition::NotSet : AnimatorCondition::Set};
        return;
    }
    bool isDifferent = text[sign] == '=' && text[sign - 1] == '!';
    condition.parameter = TrimmedOf(text.substr(0, sign - isDifferent));
    condition.test = isDifferent ? AnimatorCondition::Different : text[sign] == '=' ? AnimatorCondition::Equal
                   : text[sign] == '<' ? AnimatorCondition::Less : AnimatorCondition::More;
    std::string_view number = TrimmedOf(text.substr(sign + 1));
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), condition.value);
    if (error != std::errc() || end != number.data() + number.size()) reader.AddProblem(from, "expected a number behind the sign");
}
void ValueIo<AnimatorCondition>::Write(const AnimatorCondition&, JsonWriter& to, const Names&) { to.Null(); }

int AnimatorController::FindParameter(std::string_view wanted) const {
    for (std::size_t i = 0; i < parameters.entries.size(); ++i)
        if (parameters.entries[i].first == wanted) return int(i);
    return -1;
}

/// Turns names into places once, so that a frame compares numbers only.
void AnimatorController::OnEnable() {
    all.assign(1, {{}, states, any});
    all.insert(all.end(), layers.begin(), layers.end());
    auto parameter = [&](const std::string& wanted) {
        int index = FindParameter(wanted);
        std::vector<std::string_view> known;
        for (auto& [one, _] : parameters.entries) known.push_back(one);
        if (index < 0 && !wanted.empty()) Log::Error("{}: there is no parameter \"{}\"{}", Describe(), wanted, DidYouMean(wanted, known));
        return index;
    };
    for (AnimatorLayer& layer : all) {
        auto bind = [&](AnimatorTransition& transition) {
            auto target = std::ranges::find(layer.states.entries, transition.to, [](auto& entry) { return entry.first; });
            if (target == layer.states.entries.end()) Log::Error("{}: there is no state \"{}\"", Describe(), transition.to);
            else transition.target = int(target - layer.states.entries.begin());
            for (AnimatorCondition& condition : transition.when) condition.index = parameter(condition.parameter);
        };
        for (auto& [name, state] : layer.states.entries) {
            state.hash = Animator::HashOf(name);
            state.speedIndex = parameter(state.speedBy), state.paceIndex = parameter(state.pace);
            std::ranges::for_each(state.then, bind);
        }
        std::ranges::for_each(layer.any, bind);
    }
}
