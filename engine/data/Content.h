// Everything that designers write: the assets and templates in the folders of content/, by type and name.
//
//   {"KV_Currency": {"Money": {"startAmount": 20}, "Ingot": {}}, "Template": {"Brute": {"figure": "brute"}}}
//
// An asset whose type has a field "extends" takes over the fields of the asset that it names there. A file may hold any number of types
// and assets, and "joins", which add entries to lists in other files (Joins.h). Texts, figures and sounds have formats and
// readers of their own: texts.json, the folder content/look, and all folders "figures".
#pragma once
#include "engine/data/Joins.h"
#include "engine/object/As.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Statics.h"
#include <unordered_map>

class Content {
public:
    ~Content();

    /// Reads and binds all files of a folder and its subfolders. Keeps what is wrong as problems, and uses the rest.
    void Load(const std::string& folder);
    void Add(std::string file, std::string text);  // one more file, read but not yet bound
    void Bind();                                   // makes, names and reads the assets of the files added so far
    void EnableAll();                              // calls OnEnable() of the assets that are not enabled yet
    const std::vector<std::string>& GetProblems() const { return problems; }
    class ContentCheck Check() const;  // looks closer at all templates and assets that could be read

    template <class T> T* Find(std::string_view name) const;
    template <class T> std::vector<T*> All() const;  // in the order of their files
    template <class T> T& Make(std::string name);    // creates an asset for this run only
    /// Reports every asset of type T that is missing in `list`, for lists from which the game shows all of them.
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
