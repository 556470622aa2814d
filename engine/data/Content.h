// Everything that designers write: the assets and templates in the folders of content/, by type and name.
//
//   {"KV_Currency": {"Money": {"startAmount": 20}, "Ingot": {}}, "Template": {"Brute": {"figure": "brute"}}}
//
// An asset whose type has a field "extends" takes over all that the one named there says. A file holds any number of types, a
// type any number of assets, and what it "joins": lists of other files that it makes longer (Joins.h). Texts, figures and
// sounds have forms and readers of their own: texts.json, and all that lies in content/look.
#pragma once
#include "engine/data/Joins.h"
#include "engine/object/As.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Statics.h"
#include <unordered_map>

class Content {
public:
    ~Content();

    /// Reads a folder with all below it. What is wrong is kept, and the rest is used.
    void Load(const std::string& folder);
    void Add(std::string file, std::string text);  // one more file, read but not yet bound
    void Bind();                                   // makes, names and reads the assets of the files added so far
    void EnableAll();                              // those that are not yet
    const std::vector<std::string>& GetProblems() const { return problems; }
    class ContentCheck Check() const;  // of what could be read: all templates and assets

    template <class T> T* Find(std::string_view name) const;
    template <class T> std::vector<T*> All() const;  // in the order of their files
    template <class T> T& Make(std::string name);    // an asset of this run alone
    /// Complains of whoever isn't in the list, in which players are to meet all that content has of a kind.
    template <class T> void FindLeftOut(const auto& list, std::string_view field, Mistakes&) const;
    template <class T> std::string Suggest(std::string_view wrongName) const;  // "; did you mean ...?"
    const Names& GetNames() const { return names; }

private:
    struct AssetNames final : Names {
        std::unordered_multimap<std::string, ConfigAsset*> byName;
        void Find(std::string_view, std::vector<Object*>&) const override;
        std::vector<std::string> All() const override;
        std::string NameOf(ObjectId) const override;
    };
    struct Source {
        ConfigAsset* asset;
        const TypeInfo* type;
        const JsonDocument* document;
        JsonValue fields;
        bool isBound = false;
    };
    void Adopt(std::shared_ptr<Object> asset);
    void Create(const JsonDocument&);
    void Join();
    void Read(const Source&);
    std::vector<std::string> ReadInto(ConfigAsset&, const Source&, Form) const;
    const Source* FindExtended(const Source&) const;

    JsonDocument::Shelf documents;
    std::uint32_t nextOffset = 1;
    Joins joins;
    std::size_t boundDocuments = 0, enabledAssets = 0;
    std::vector<std::shared_ptr<ConfigAsset>> assets;
    std::vector<Source> sources;
    AssetNames names;
    std::vector<std::string> problems;
};

template <class T>
T* Content::Find(std::string_view name) const {
    auto [at, end] = names.byName.equal_range(std::string(name));
    for (; at != end; ++at)
        if (T* found = As<T>(at->second)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Content::All() const {
    std::vector<T*> found;
    for (auto& asset : assets)
        if (T* one = As<T>(asset.get())) found.push_back(one);
    return found;
}

template <class T>
T& Content::Make(std::string name) {
    T* asset = new T;
    asset->name = std::move(name);
    Adopt(Hold(asset));
    EnableAll();
    return *asset;
}

template <class T>
void Content::FindLeftOut(const auto& list, std::string_view field, Mistakes& mistakes) const {
    for (T* one : All<T>())
        if (std::ranges::none_of(list, [one](auto& listed) { return listed == one; }))
            mistakes.Add(field, "leaves out \"@" + one->name + "\", whom no player meets: let it join the end of this list");
}

template <class T>
std::string Content::Suggest(std::string_view wrong) const {
    std::vector<std::string> known;
    for (T* one : All<T>()) known.push_back(one->name);
    return DidYouMean(wrong, known);
}
