// Everything that tutorials show, above all other screens: one pointing hand, one panel with text and one highlight, which all
// TutorialPlayers share. So only one of them has the screen at a time; meanwhile TheBattle().inTutorial asks everything else to wait.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/pools/Singleton.h"
#include "game/level/BattleBoard.h"

class Spotlight;
class TutorialPanel;
class TutorialPointer;
class TutorialPlayer;
class TutorialStep;
struct TutorialHighlight;
struct TutorialTextBox;

class TutorialScreen : public Singleton<TutorialScreen> {
public:
    Needed<TutorialPanel> tutorialPanel;
    Needed<TutorialPointer> tutorialPointer;
    Needed<Spotlight> tutorialFadeImage;  // dims everything but what is highlighted
    Needed<SceneObject> blockInput;       // takes the touches of what is dim

    static Rect FindRect(const SceneObject&);  // its place in the window; only roughly for an object of the world

    bool IsFreeFor(TutorialPlayer&) const;
    void Take(TutorialPlayer&);
    void Leave(TutorialPlayer&);
    void Tell(bool wasRead);  // called in each frame in which a step is shown
    bool WasRead() const { return wasRead; }
    double GetSecondsSilent() const;  // since a step was last shown
    void NoteRefusal(bool isOnRoad);  // the player has turned away from a tutorial
    void ForgetRefusal() { lastRefused = -1000; }  // he has done what it asked for, after all
    bool WantsSilence() const;        // he has turned away from one just now, and no other should follow at once

    void Say(const TutorialStep&);  // shows the step's text where it covers nothing that the player is to tap
    void Say(const TutorialTextBox&);  // shows a text that belongs to no step, at its own place
    void Highlight(const TutorialHighlight&);
    void Unhighlight(const TutorialHighlight&);
    void Block(bool);

    FIELDS(TutorialScreen, Singleton, tutorialPanel, tutorialPointer, tutorialFadeImage, blockInput)

protected:
    void OnFrame() override;
    void OnDestroy() override { TheBattle().inTutorial->SetValue(false); }

private:
    std::vector<Rect> FindTaken(const TutorialStep&) const;  // parts of the window that the step's targets and the hand need
    void AddHand(Rect& shown) const;

    Ref<TutorialPlayer> current;
    Ref<const TutorialStep> said;
    bool wasRead = false;
    double lastTold = -1000, lastRefused = -1000;
    bool wasRefusedOnRoad = false;
};
