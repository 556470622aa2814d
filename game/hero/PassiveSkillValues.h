// What training has given to one passive skill: its two numbers, each summed over the nodes that were trained. Whoever the
// skill concerns holds this asset in a field of the skill's name.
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

    /// What grows with the number of something: X percent for each, Y percent at most.
    float GetPercentForEach(int amount) const { return std::min(GetPercentX() * float(amount), GetPercentY()); }

protected:
    float x, y;
};

class PassiveSkillValues : public ConfigAsset, public SkillNumbers {
public:
    bool GlobalActive() const { return globalActive; }  // by nodes that count for every hero
    SkillNumbers For(const HeroTreeData*) const;        // as they would be with the hero of this tree

    /// Counts one of the X events after which something happens, and begins anew when it is due.
    bool IsDue(int& counter) const;

    /// Handlers hear when the skill begins or ends to be active, not when it grows.
    template <class T, class Does> void Register(T* receiver, Does does) { onActive.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onActive.Unregister(receiver, does); }

    // For PassiveSkills and developers.
    void UpdateValues(const ActivePassiveSkill&);
    void Disable();  // what the hero brought ends; what is global stays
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
