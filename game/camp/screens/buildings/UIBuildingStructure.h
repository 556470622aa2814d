// The panel about a building that stands: what it produces and holds, who works there, and what its next level would add. Wall and
// gate, which have no worker, have a panel of their own below.
#pragma once
#include "game/camp/screens/buildings/UIStructurePanel.h"

class Button;
class Element;
class KV_SkeletalButton;
class Picture;

/// Base of both panels, with the button that buys the next level.
class UIUpgradableStructure : public UIStructurePanel {
public:
    Needed<Label> producesText, bonusText;  // at this level; at the next one
    Needed<Label> upgradeTimeText;
    Needed<KV_SkeletalButton> upgradeButton;
    Needed<SceneObject> nextPanel, maxedButton;  // one of them is shown
    TextWith<1> timeLocalized;

    void Upgrade();

    FIELDS(UIUpgradableStructure, UIStructurePanel, producesText, bonusText, upgradeTimeText, upgradeButton, nextPanel,
           maxedButton, timeLocalized)

protected:
    void OnFirstFrame() override;
    void Fill() override;
};

class UIBuildingStructure : public UIUpgradableStructure {
public:
    HapticType vibrationSelect = HapticType::Selection;
    Needed<Label> productionText, upgradeStorageText;  // the storage; its limit at the next level
    Needed<Picture> storageBar, workerIcon;
    Needed<Label> workerBonusText, workerNoBonusText, nobodyText;
    Needed<Element> workerPanel;
    Needed<SceneObject> nobodyIcon, largerPanel;
    Needed<KV_SkeletalButton> managementButton;
    Needed<Button> managementButton2;  // the worker's picture

    void Management();

    FIELDS(UIBuildingStructure, UIUpgradableStructure, vibrationSelect, productionText, upgradeStorageText, storageBar, workerIcon,
           workerBonusText, workerNoBonusText, nobodyText, workerPanel, nobodyIcon, largerPanel, managementButton, managementButton2)

protected:
    void OnFirstFrame() override;
    bool IsFor(const BuildingData&) const override;
    void Fill() override;

private:
    void UpdateWorker();
};

/// The panel about wall and gate, which raise the production of all buildings.
class UIOtherStructure : public UIUpgradableStructure {
public:
    TextWith<1> bonusLocalized;
    FIELDS(UIOtherStructure, UIUpgradableStructure, bonusLocalized)

protected:
    bool IsFor(const BuildingData&) const override;
    void Fill() override;
};
