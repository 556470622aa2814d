// Draws what the offers' service shows over the game: the wall of offers, the reward centre with its floating button, and the rows of
// both. The templates OfferwallPage and RewardCenter hold them.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedVariable.h"

class Button;
class Canvas;
class Label;
class Picture;
class ScrollView;
struct OpenOffer;

/// Makes `view` from the template of that name, if there is none yet. It outlives the scenes.
void ShowOfferView(std::string_view name, Ref<SceneObject>& view);

class OfferRow : public Component {
public:
    Needed<Picture> icon;
    Needed<Label> title, ingots;
    std::string ingotsText = "{0}";
    Ref<Label> count;
    Ref<Picture> bar;
    Ref<Button> go;  // only for an offer that leads somewhere
    Ref<SceneObject> done;

    void Show(const OpenOffer&);
    void Go();

    FIELDS(OfferRow, Component, icon, title, ingots, ingotsText, count, bar, go, done)
    OPERATIONS(OfferRow, Go)

private:
    std::string offer;
};

/// The rows of one of the two screens.
class OfferRows : public Component {
public:
    Needed<Template> row;
    Ref<SceneObject> whenEmpty;

    void Show(const std::vector<OpenOffer>&);

    FIELDS(OfferRows, Component, row, whenEmpty)

private:
    std::vector<Ref<OfferRow>> rows;
};

class OfferwallView : public Component {
public:
    Needed<SceneObject> panel;  // off while the wall isn't shown
    Needed<OfferRows> offers;

    void Close();

    FIELDS(OfferwallView, Component, panel, offers)
    OPERATIONS(OfferwallView, Close)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Refresh();
};

class RewardCenterView : public Component {
public:
    Needed<SceneObject> floating, panel;  // the button, and the screen that it opens
    Needed<OfferRows> paid;
    Needed<Label> total;
    TextWith<1> totalText;  // {0}: ingots
    Needed<SharedBool> isShowing;  // follows the screen

    void Open() { SetOpen(true); }
    void Close() { SetOpen(false); }

    FIELDS(RewardCenterView, Component, floating, panel, paid, total, totalText, isShowing)
    OPERATIONS(RewardCenterView, Open, Close)

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    void SetOpen(bool);
};
