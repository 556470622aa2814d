// What --check-content finds beyond what keeps a file from being read: names given twice, counts that can't be, wires that
// somebody forgot or that say nothing new, and what a class says of its own fields: void FindMistakes(Mistakes&) const.
#pragma once
#include "engine/data/Registry.h"
#include <functional>
#include <set>

/// An asset or component that data has filled, with the fields that it was given.
struct FilledObject {
    const TypeInfo& type;
    Object& object;
    const JsonDocument& document;
    JsonValue place;
    std::vector<JsonMember> given;
    std::vector<std::string_view> chosen = {};  // fields for which something else was possible: a base or a user says it
    bool IsGiven(std::string_view field) const;
};

class ContentCheck {
public:
    explicit ContentCheck(const Names& assets) : assets(assets) {}

    void CheckWriting(const JsonDocument&, const JsonValue& from);  // with all that is in it
    void CheckFields(const FilledObject&);
    void Add(std::vector<std::string> problems);

    std::vector<std::string> GetProblems() const;      // each once, by file
    std::vector<std::string> ListEmptyWires() const;  // "LevelManager: crateManager": nobody ever sets them
    /// Wires to such an asset that somebody left out, each with its place: "content/perks/helpers.json:34:3: BikerUnit SFX_Voice".
    std::vector<std::string> ListLeftOut(std::string_view type) const;

private:
    void CheckLeftOut(const FilledObject&, const Field&, Mistakes&);
    void CheckUsual(const FilledObject&, const Field&, Mistakes&) const;
    const std::string& FindForgotten(const Field&);

    const Names& assets;
    std::vector<std::string> problems;
    std::unordered_map<const Field*, std::string> forgotten;  // the asset of a field's own name
    std::map<const char*, std::pair<std::string_view, std::string_view>> emptyWires;  // a class that has it, and its name there
    std::set<const char*> setWires;
    std::map<std::string_view, std::set<std::string>> leftOut;  // by the type of asset
};

/// Shows what is in a template that data names. Nothing of it wakes.
void LookInto(const class Template*, const std::function<void(SceneObject&)>& look);

/// It can't be looked at alone: a word that it is "given" as null only its users know.
bool IsForOthers(const Template&);

/// The place where a word stands first, as a name or a text: for messages of those who only know the word.
const JsonValue* FindWord(const JsonValue& from, std::string_view word);
