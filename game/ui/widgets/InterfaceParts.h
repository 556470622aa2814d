// Small components of screens: the label of a rarity, the switch of a canvas, the credits and the version.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/ui/types.h"

class Label;
enum class Rarity;

/// Shows a rarity: its name, on its colour.
class UIRarity : public Component {
public:
    Needed<Label> rarityText;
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

/// Switches its object's canvas when TheInterface().switchCanvases is raised for its kind.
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

/// Writes the credits: the names of those who made the game.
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
