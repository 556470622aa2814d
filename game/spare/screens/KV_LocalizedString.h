// Puts fixed text, pictures or tags round a translated word, in every language:
//   "KV_LocalizedString": {"stringReference": "ui.Store", "stringFormat": "<sprite name=Ingot> {0}", "onUpdateString": [{"call": "Title.SetText"}]}
#pragma once
#include "engine/shared/CallList.h"
#include "engine/text/Texts.h"

class KV_LocalizedString : public Component {
public:
    LocalizedString stringReference;
    std::string stringFormat = "{0}";
    CallList<std::string> onUpdateString;

    void SetStringReference(const LocalizedString&);
    void RefreshString();

    FIELDS(KV_LocalizedString, Component, stringReference, stringFormat, onUpdateString)
    OPERATIONS(KV_LocalizedString, SetStringReference, RefreshString)

protected:
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override;

private:
    bool hasBegun = false;  // by then the objects that it calls are ready
};
