// Moves all damage numbers of the battle, and limits how many there are at a time: a new one beyond the limit replaces another.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/core/pools/Singleton.h"

class Camera;
class KV_PoolObject;
class UIDamagePopup;
class WorldLabel;

class DamagePopupManager : public Singleton<DamagePopupManager> {
public:
    int maxActivePopupsHigh = 70, maxActivePopupsMedium = 45, maxActivePopupsLow = 25;  // by the graphics quality
    Ref<WorldLabel> sign;  // the skull over the greatest danger: no number covers it

    void Register(UIDamagePopup&);
    void Unregister(UIDamagePopup&);
    int Count() const { return int(active.size()); }
    /// A number near that place to which another hit can be added, or nullptr. Removes a number that already fades there.
    static UIDamagePopup* FindAt(const Vector3& goal);
    /// Adds damage by allies, whose sum is shown once a second beside the party.
    void AddOfAllies(const LargeValue& damage, const Vector3& place, KV_PoolObject* numbers);
    static bool HasRoom(const Vector3& goal);  // whether a number there would hide neither `sign` nor the hero
    static bool IsFightInView();  // no numbers are shown while the camera films a giant's entrance or the hero's fall

    FIELDS(DamagePopupManager, Singleton<DamagePopupManager>, maxActivePopupsHigh, maxActivePopupsMedium, maxActivePopupsLow, sign)

protected:
    void OnCreate() override { RefreshCap(); }
    void OnFrame() override;

private:
    void RefreshCap();
    void RecycleOne();
    void FastRemoveAt(int place);  // the last one takes its place

    std::vector<UIDamagePopup*> active;  // raw pointers: each leaves the list before it is destroyed
    void TellOfAllies(float seconds);
    void KeepApart(UIDamagePopup& ofGiant, const Camera&, float seconds) const;

    LargeValue ofAllies;
    Vector3 placeOfAllies{0};
    Ref<KV_PoolObject> numbersOfAllies;
    float sinceAllies = 0;  // seconds
    int cachedQualityLevel = -1, cap = 80;
};
