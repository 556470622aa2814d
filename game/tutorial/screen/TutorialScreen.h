// All that tutorials show, above every other screen: one hand, one voice and one light, whoever plays a tutorial. So only one has
// its say at a time, and inTutorial asks everybody else to wait meanwhile.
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

class TutorialScreen : public Singleton<TutorialScreen> {
public:
    Needed<TutorialPanel> tutorialPanel;
    Needed<TutorialPointer> tutorialPointer;
    Needed<Spotlight> tutorialFadeImage;  // dims everything but what is highlighted
    Needed<SceneObject> blockInput;       // takes the touches of what is dim

    static Rect FindRect(const SceneObject&);  // where it is in the window; of something in the world roughly

    bool IsFreeFor(TutorialPlayer&) const;
    void Take(TutorialPlayer&);
    void Leave(TutorialPlayer&);
    void Tell(bool wasRead);  // in each frame in which a lesson is seen
    bool WasRead() const { return wasRead; }
    double GetSecondsSilent() const;  // since the last one

    void Say(const TutorialStep&);  // where nothing lies that he is to tap
    void Highlight(const TutorialHighlight&);
    void Unhighlight(const TutorialHighlight&);
    void Block(bool);

    FIELDS(TutorialScreen, Singleton, tutorialPanel, tutorialPointer, tutorialFadeImage, blockInput)

protected:
    void OnFrame() override;
    void OnDestroy() override { TheBattle().inTutorial->SetValue(false); }

private:
    std::vector<Rect> FindTaken(const TutorialStep&) const;  // by what he is to see, and by the hand
    void AddHand(Rect& shown) const;

    Ref<TutorialPlayer> current;
    Ref<const TutorialStep> said;
    bool wasRead = false;
    double lastTold = -1000;
};
