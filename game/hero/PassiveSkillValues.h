// What training has given to one passive skill: its two numbers X and Y, each summed over all trained nodes. Each class that a
// skill affects holds this asset in a field of the skill's name, such as PS_ATK_IMP.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

struct ActivePassiveSkill;
struct HeroTreeData;

/// The two numbers of a skill, and how they count.
class SkillNumbers {
public:
    explicit SkillNumbers(float x = 0, float y = 0) : x(x), y(y) {}
    bool Active() const { return x > 0; }
    float X() const { return x; }
    float Y() const { return y; }

    // X and Y as percentages; without effect while the skill is not active.
    float GetPercentX() const { return Active() ? x / 100 : 0; }
    float GetPercentY() const { return Active() ? y / 100 : 0; }
    float GetMultiplierPercentX() const { return 1 + GetPercentX(); }
    float GetMultiplierPercentY() const { return 1 + GetPercentY(); }
    float GetMultiplierDecreasePercentX() const { return 1 - GetPercentX(); }
    float GetMultiplierDecreasePercentY() const { return 1 - GetPercentY(); }

    /// A bonus that grows with a count: X percent for each, at most Y percent, as a share.
    float GetPercentForEach(int amount) const { return std::min(GetPercentX() * float(amount), GetPercentY()); }

protected:
    float x, y;
};

class PassiveSkillValues : public ConfigAsset, public SkillNumbers {
public:
    bool GlobalActive() const { return globalActive; }  // whether nodes that count for every hero make the skill active
    SkillNumbers For(const HeroTreeData*) const;        // as they would be if the hero of this tree were playing

    /// For effects of every X-th event: counts this event, and returns true and starts anew at the X-th.
    bool IsDue(int& counter) const;

    /// Handlers hear when the skill begins or ends to be active, not when it grows.
    template <class T, class Does> void Register(T* receiver, Does does) { onActive.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onActive.Unregister(receiver, does); }

    // For PassiveSkills and developers.
    void UpdateValues(const ActivePassiveSkill&);
    void Disable();  // removes the equipped hero's own nodes; the global ones stay
    void DebugActive(float x, float y) { DebugActiveCustom("DEBUG", x, y); }
    void DebugActiveCustom(const std::string& id, float x, float y) { Set({id, x, y, true}); }

    FIELDS(PassiveSkillValues, ConfigAsset)

private:
    struct Part {
        std::string node;
        float x = 0, y = 0;
        bool isGlobal = false;
    };
    void Set(Part);
    void Sum();

    std::vector<Part> parts;
    bool globalActive = false;
    Event<bool> onActive;
};
