/*
 * Turns what designers write about animation states into lists that can be played by index, and
 * finds the mistakes in it. Reading only parses text. OnEnable then merges the chain of `like`
 * into `used` and `all`, and binds names to indices last, since these are places in the merged
 * lists. The fields as written stay unchanged, so that another controller can merge from them and
 * a mistake can name its path in the data. Lookups and checks use the merged lists, so OnEnable
 * has to run before them.
 */
#include "engine/figure/AnimatorController.h"
#include "engine/data/Content.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/figure/Words.h"
#include "engine/system/Log.h"
#include <charconv>

REGISTER(AnimatorController);

void ValueIo<AnimatorParameter>::Read(AnimatorParameter& parameter, const JsonValue& from, Reader& reader) {
    parameter.value = from.IsTrue() ? 1 : float(from.GetNumber());
    switch (from.GetKind()) {
        case JsonKind::Bool: parameter.kind = AnimatorParameter::Bool; return;
        case JsonKind::Whole: parameter.kind = AnimatorParameter::Whole; return;
        case JsonKind::Float: parameter.kind = AnimatorParameter::Number; return;
        // Whatever is neither a truth value nor a number becomes a trigger, and it is reported
        // below unless it is the text "trigger".
        default: parameter.kind = AnimatorParameter::Trigger;
    }
    if (from.GetText() != "trigger") reader.AddProblem(from, "expected true, false, a number or \"trigger\"");
}
void ValueIo<AnimatorParameter>::Write(const AnimatorParameter&, JsonWriter& to, const Names&) { to.Null(); }

static std::string_view TrimmedOf(std::string_view text) {
    std::size_t first = text.find_first_not_of(' '), last = text.find_last_not_of(' ');
    // Text of nothing but spaces has no first letter to keep and gives an empty view.
    return first == text.npos ? "" : text.substr(first, last - first + 1);
}

/// None if there is no number where one is expected.
static std::optional<AnimatorCondition> ParseCondition(std::string_view text) {
    // Looking from the second letter on keeps text[sign - 1] below within the text. In
    // "AttackNumber != 2" the sign is found at 14 with '!' before it, so the name ends at 13 and
    // loses its space by trimming.
    std::size_t sign = text.find_first_of("=<>", 1);
    if (sign == text.npos) {
        bool isNot = text.starts_with('!');
        return AnimatorCondition{std::string(TrimmedOf(text.substr(isNot))), isNot ? AnimatorCondition::NotSet : AnimatorCondition::Set};
    }
    bool isDifferent = text[sign] == '=' && text[sign - 1] == '!';
    AnimatorCondition condition{std::string(TrimmedOf(text.substr(0, sign - isDifferent)))};
    condition.test = isDifferent ? AnimatorCondition::Different : text[sign] == '=' ? AnimatorCondition::Equal
                   : text[sign] == '<' ? AnimatorCondition::Less : AnimatorCondition::More;
    std::string_view number = TrimmedOf(text.substr(sign + 1));
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), condition.value);
    // The number must fill all that is left: "2x" fails, and so does "a <= 2", where "= 2" remains
    // behind the '<'.
    if (error != std::errc() || end != number.data() + number.size()) return {};
    return condition;
}

void ValueIo<AnimatorConditions>::Read(AnimatorConditions& conditions, const JsonValue& from, Reader& reader) {
    if (!reader.Expect(from, JsonKind::Text, "a condition like \"Running and AttackNumber = 2\"")) return;
    conditions.all.clear();
    // "Running and AttackNumber = 2" is cut at 7, and the rest starts 5 letters later, behind "
    // and ". A part that can't be parsed is reported and left out, while the others are kept.
    // Empty text gives no conditions.
    for (std::string_view rest = from.GetText(); !rest.empty();) {
        std::size_t end = rest.find(" and ");
        auto condition = ParseCondition(TrimmedOf(rest.substr(0, end)));
        if (condition) conditions.all.push_back(std::move(*condition));
        else reader.AddProblem(from, "expected a number behind the sign");
        rest = end == rest.npos ? "" : rest.substr(end + 5);
    }
}
void ValueIo<AnimatorConditions>::Write(const AnimatorConditions&, JsonWriter& to, const Names&) { to.Null(); }

int AnimatorController::FindParameter(std::string_view wanted) const {
    for (std::size_t i = 0; i < used.entries.size(); ++i)
        if (used.entries[i].first == wanted) return int(i);
    return -1;
}

/// Merges what a controller says in content: first what it takes over with "like", then its own fields over that.
void AnimatorController::TakeOver(const AnimatorController& from, int depth) {
    // The deepest controller is laid down first, so that nearer ones override it. The limit on
    // depth ends the recursion when controllers are like each other in a circle.
    if (from.like && depth < 8) TakeOver(*from.like, depth + 1);
    for (auto& [parameter, value] : from.parameters.entries) used[parameter] = value;
    // States aren't merged one by one: a controller with its own replaces the whole list so far,
    // and its `any` is taken only together with them.
    if (!from.states.entries.empty()) all.assign(1, {{}, from.states, from.any});
    if (!from.layers.empty()) {
        // Keeps the layer of the whole body, or makes an empty one, so that layers[i] is at all[i
        // + 1]. CheckLayer is called with that index.
        all.resize(1);
        all.insert(all.end(), from.layers.begin(), from.layers.end());
    }
    // Runs at each level, over states taken over as well as own ones. If one controller turns
    // "attack" into "stab", a further one that is like it has to replace "stab".
    for (AnimatorLayer& layer : all)
        for (auto& [_, state] : layer.states.entries)
            if (const std::string* other = from.motions.Find(state.motion)) state.motion = *other;
}

/// Replaces names by indices, so that frames only compare numbers.
void AnimatorController::OnEnable() {
    all.clear();
    used.entries.clear();
    TakeOver(*this, 0);
    for (AnimatorLayer& layer : all) Bind(layer);
}

int AnimatorController::BindParameter(const std::string& wanted) const {
    int index = FindParameter(wanted);
    // An empty name means that no parameter is wanted, so -1 is then returned without a message.
    if (index < 0 && !wanted.empty()) Log::Error("{}: there is no parameter \"{}\"", Describe(), wanted);
    return index;
}

void AnimatorController::Bind(AnimatorLayer& layer) {
    auto bind = [&](AnimatorTransition& transition) {
        // A target is a place among the states of the same layer, so a transition can't lead into
        // another one. If the name is unknown, target stays -1.
        auto target = std::ranges::find(layer.states.entries, transition.to, [](auto& entry) { return entry.first; });
        if (target == layer.states.entries.end()) Log::Error("{}: there is no state \"{}\"", Describe(), transition.to);
        else transition.target = int(target - layer.states.entries.begin());
        for (AnimatorCondition& condition : transition.when.all) condition.index = BindParameter(condition.parameter);
    };
    for (auto& [name, state] : layer.states.entries) {
        state.hash = Animator::HashOf(name);
        state.speedIndex = BindParameter(state.speedBy);
        state.paceIndex = BindParameter(state.pace);
        std::ranges::for_each(state.then, bind);
    }
    std::ranges::for_each(layer.any, bind);
}

// ---- what the content check asks ----

bool AnimatorController::HasState(std::string_view name) const {
    return std::ranges::any_of(all, [&](const AnimatorLayer& layer) { return layer.states.Find(std::string(name)) != nullptr; });
}

std::string AnimatorController::SuggestState(std::string_view wrong) const {
    std::vector<std::string_view> known;
    for (auto& layer : all)
        for (auto& [name, _] : layer.states.entries) known.push_back(name);
    return DidYouMean(wrong, known);
}

void AnimatorController::CheckParameter(Mistakes& mistakes, const std::string& path, const std::string& wanted) const {
    // Searches the merged parameters, so one that was taken over with `like` counts as known.
    if (wanted.empty() || FindParameter(wanted) >= 0) return;
    std::vector<std::string_view> known;
    for (auto& [one, _] : used.entries) known.push_back(one);
    mistakes.Add(path, fmt::format("there is no parameter \"{}\"{}", wanted, DidYouMean(wanted, known)));
}

void AnimatorController::CheckWays(Mistakes& mistakes, const std::string& path, const std::vector<AnimatorTransition>& ways, const AnimatorLayer& layer) const {
    for (std::size_t i = 0; i < ways.size(); ++i) {
        std::string here = fmt::format("{}/{}", path, i);
        if (!layer.states.Find(ways[i].to)) mistakes.Add(here + "/to", fmt::format("there is no state \"{}\"{}", ways[i].to, SuggestState(ways[i].to)));
        for (auto& condition : ways[i].when.all) CheckParameter(mistakes, here + "/when", condition.parameter);
    }
}

/// Whether a controller that is "like" another one replaces this motion by its own: then no figure needs to have it.
static bool IsReplaced(const std::string& motion) {
    return std::ranges::any_of(Statics<Content>().All<AnimatorController>(), [&](auto* one) { return one->motions.Find(motion) != nullptr; });
}

void AnimatorController::CheckLayer(Mistakes& mistakes, const std::string& path, const OrderedMap<std::string, AnimatorState>& own,
                                    const std::vector<AnimatorTransition>& any, std::size_t layer) const {
    // Only what this controller itself writes is checked, but against the merged layer, so a
    // transition may lead to a state that was taken over. There may be no such layer, for instance
    // if the controller has no states at all.
    if (layer >= all.size()) return;
    CheckWays(mistakes, path + "any", any, all[layer]);
    for (auto& [name, state] : own.entries) {
        std::string here = path + "states/" + name;
        CheckWays(mistakes, here + "/then", state.then, all[layer]);
        CheckParameter(mistakes, here + "/speedBy", state.speedBy);
        CheckParameter(mistakes, here + "/pace", state.pace);
        // A motion with something against it passes if any controller in content has a replacement
        // for it.
        if (auto why = JudgeMotion(state.motion); !why.empty() && !IsReplaced(state.motion)) mistakes.Add(here + "/motion", why);
    }
}

void AnimatorController::FindMistakes(Mistakes& mistakes) const {
    for (auto& [role, other] : motions.entries) {
        std::string here = "motions/" + role;
        if (auto why = JudgeMotion(other); !why.empty()) mistakes.Add(here, why);
        auto moves = [&](auto& state) { return state.second.motion == role; };
        auto known = [&](const AnimatorLayer& layer) { return std::ranges::any_of(layer.states.entries, moves); };
        // The states of `like` already carry its own replacements, so the role must be the name
        // that is in force there, not the one first written.
        if (like && !std::ranges::any_of(like->all, known)) mistakes.Add(here, fmt::format("\"@{}\" has no state that moves like that", like->name));
    }
    CheckLayer(mistakes, "", states, any, 0);
    for (std::size_t i = 0; i < layers.size(); ++i) {
        std::string here = fmt::format("layers/{}/", i);
        CheckLayer(mistakes, here, layers[i].states, layers[i].any, i + 1);
        for (std::size_t joint = 0; joint < layers[i].joints.size(); ++joint)
            if (auto problem = Figures().JudgeJoint(layers[i].joints[joint], true); !problem.empty())
                mistakes.Add(fmt::format("{}joints/{}", here, joint), problem);
    }
}

std::string JudgeState(std::string_view name) {
    auto all = Statics<Content>().All<AnimatorController>();
    if (std::ranges::any_of(all, [&](auto* one) { return one->HasState(name); })) return "";
    std::string meant;
    // The first controller with a suggestion provides it; the others are then no longer asked.
    for (auto* one : all) if (meant.empty()) meant = one->SuggestState(name);
    return fmt::format("no animator has a state \"{}\"{}", name, meant);
}
