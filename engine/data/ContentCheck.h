// What --check-content checks in files that can be read: keys that are given twice, references ("wires") that were forgotten or only repeat
// their default, and whatever a class finds wrong with its own fields: void FindMistakes(Mistakes&) const.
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
    std::vector<std::string_view> chosen = {};  // given fields that override a base or a used template, or hold a $word
    bool IsGiven(std::string_view field) const;
};

class ContentCheck {
public:
    explicit ContentCheck(const Names& assets) : assets(assets) {}

    void CheckWriting(const JsonDocument&, const JsonValue& from);  // reports doubled keys, empty list entries and broken letters, at any depth
    void CheckFields(const FilledObject&);
    void Add(std::vector<std::string> problems);

    std::vector<std::string> GetProblems() const;      // sorted by file, without duplicates
    std::vector<std::string> ListEmptyWires() const;  // references that no content ever sets: "LevelManager: crateManager"
    /// References to a type of asset that were left out, each with its place: "content/perks/helpers.json:34:3: BikerUnit SFX_Voice".
    std::vector<std::string> ListLeftOut(std::string_view type) const;

private:
    void CheckLeftOut(const FilledObject&, const Field&, Mistakes&);
    void CheckUsual(const FilledObject&, const Field&, Mistakes&) const;
    const std::string& FindForgotten(const Field&);

    const Names& assets;
    std::vector<std::string> problems;
    std::unordered_map<const Field*, std::string> forgotten;  // the asset that has the name of a reference field, or ""
    std::map<const char*, std::pair<std::string_view, std::string_view>> emptyWires;  // a class with the field, and the field's name
    std::set<const char*> setWires;
    std::map<std::string_view, std::set<std::string>> leftOut;  // by the type of asset
};

/// Builds the template, calls `look` with each root object, and destroys all again. None of its components ever runs.
void LookInto(const class Template*, const std::function<void(SceneObject&)>& look);

/// True if the template can't be built alone, because a word is "given" as null: each user must set that.
bool IsForOthers(const Template&);

/// The first key or text that equals the word: where a message points to if it only knows the word.
const JsonValue* FindWord(const JsonValue& from, std::string_view word);
