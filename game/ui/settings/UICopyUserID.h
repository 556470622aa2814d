// Shows the player's id, which support asks for, and copies it. A player who is logged in has the id of his account.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"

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
    void OnEnable() override { Show(); }
    void OnFrame() override;

private:
    std::string GetId() const;
    void Show();
    Interval refresh{1};  // the player can log in on the same page
};
