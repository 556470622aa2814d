/*
 * Deals the latest notifications onto the cards one after another, then sets isRead once there was
 * time to read them or the player has tapped one. The routine and the cards' click handlers share
 * isOpened, which ends both the dealing and the waiting.
 */
#include "engine/services/views/NoticesView.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(NoticesView);

static std::vector<LocalNotification> FindLatestOfEachKind(std::size_t most) {
    std::vector<std::string> kinds;
    std::vector<LocalNotification> latest;
    for (auto& notice : Statics<LocalNotifications>().GetShown()) {
        // The title stands for the kind. As the latest come first, the one that is kept is the
        // newest of its title.
        if (latest.size() == most || Contains(kinds, notice.title)) continue;
        kinds.push_back(notice.title);
        latest.push_back(notice);
    }
    return latest;
}

Routine NoticesView::Show() {
    auto notices = FindLatestOfEachKind(cards.size());
    for (std::size_t i = 0; i < notices.size() && !isOpened; ++i) {
        Show(*cards[i], notices[i]);
        co_await RealSeconds{0.15};
    }
    // The time runs from the end of the dealing: with the default values, 3 notices give 0.8 + 0.7
    // * 3 = 2.9 seconds. Without notices the end is 0, so the wait is over at once.
    double end = notices.empty() ? 0 : Time::Unscaled() + double(secondsToSee + secondsForEach * float(notices.size()));
    co_await Until([=, this] { return isOpened || Time::Unscaled() >= end; });
    isRead->SetValue(true);
}

void NoticesView::Show(Button& card, const LocalNotification& notice) {
    SceneObject& object = card.GetObject();
    object.SetActive(true);
    object.FindDescendant("Title")->Get<Label>()->SetText(notice.title);
    object.FindDescendant("Body")->Get<Label>()->SetText(notice.body);
    object.FindDescendant("Icon")->Get<Picture>()->SetIcon(notice.largeIcon);
    object.SetLocalScale(Vector3(0.85f));
    Tween::Scale(object, 1, 0.25f, Clock::Real).SetEase(Ease::OutBack);
    onShow.Invoke();
    // The handler keeps its own copy of the notice, because the routine's list is gone once the
    // routine ends.
    card.onClick.Register(this, [this, &object, notice] {
        Statics<LocalNotifications>().Open(notice);
        isOpened = true;
        // Leaves only the tapped card on the screen.
        for (auto& other : cards) other->GetObject().SetActive(&other->GetObject() == &object);
    });
}
