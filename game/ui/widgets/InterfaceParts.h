// Small parts that screens are wired together with.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/ui/types.h"

class Label;
class Picture;
enum class Rarity;

/// Name and colour of a rarity.
class UIRarity : public Component {
public:
    Ref<Label> rarityText;
    void Setup(Rarity);
    FIELDS(UIRarity, Component, rarityText)
};

enum class CanvasOptions { Disable, Enable, OnlyThisActivated, OnlyThisDisabled };
NAMES(CanvasOptions, Disable, Enable, OnlyThisActivated, OnlyThisDisabled)
struct CanvasEnablesData {
    CanvasTypes Canvas = CanvasTypes::General;
    CanvasOptions Options = CanvasOptions::Enable;
    FIELDS(CanvasEnablesData, NoBase, Canvas, Options)
};
using CanvasEnablesEvent = SharedEvent<CanvasEnablesData>;

/// Switches its own canvas when somebody asks for that kind of canvas.
class CanvasController : public Component {
public:
    CanvasTypes canvas = CanvasTypes::General;
    float delayToAppear = 0;
    void SetCanvasActive(bool);
    FIELDS(CanvasController, Component, canvas, delayToAppear)
protected:
    void OnFirstFrame() override;
private:
    void ChangeCanvasState(const CanvasEnablesData&);
    int requests = 0;
};

/// The names of those who made it.
class CreditsText : public Component {
public:
    struct CreditsSection {
        LocalizedString Title;
        std::string Description;
        bool titleBold = true, titleItalic = false;
        FIELDS(CreditsSection, NoBase, Title, Description, titleBold, titleItalic)
    };
    std::vector<CreditsSection> credits;
    FIELDS(CreditsText, Component, credits)
protected:
    void OnFirstFrame() override;
};

/// The version, and the year: {0} and {1} of its text.
class UISetVersion : public Component {
public:
    TextWith<2> versionText;
    FIELDS(UISetVersion, Component, versionText)
protected:
    void OnFirstFrame() override;
};

/// Shows an object while a variable is true.
class SceneObjectEnableByBoolVariable : public Component {
public:
    Needed<SceneObject> go;
    Needed<SharedBool> isEnable;
    FIELDS(SceneObjectEnableByBoolVariable, Component, go, isEnable)
protected:
    void OnCreate() override;
};

/// Hides parts of the screen at once: for pictures of the game.
class ToggleHideUI : public Component {
public:
    std::vector<Ref<SceneObject>> images;
    bool state = true;
    void Toggle() { SetState(!state); }
    void SetState(bool);
    FIELDS(ToggleHideUI, Component, images, state)
    OPERATIONS(ToggleHideUI, Toggle, SetState)
};

/// Tells others where an element lies.
class SetAnchorPosition : public Component {
public:
    Needed<SharedVector2> anchorPositionVariable;
    void UpdatePosition();
    FIELDS(SetAnchorPosition, Component, anchorPositionVariable)
    OPERATIONS(SetAnchorPosition, UpdatePosition)
protected:
    void OnFirstFrame() override { UpdatePosition(); }
};
