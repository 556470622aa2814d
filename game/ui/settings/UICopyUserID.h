// Shows the player's id, which support asks for, and copies it. Who is logged in has the id of his account.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Label;

class UICopyUserID : public Component {
public:
    LocalizedString warnCopied;
    Ref<Label> shownId;

    void CopyUserID();
    static bool IsLogged();

    FIELDS(UICopyUserID, Component, warnCopied, shownId)
    OPERATIONS(UICopyUserID, CopyUserID)

protected:
    void OnEnable() override;

private:
    std::string GetId() const;
};
