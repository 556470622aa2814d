#include "game/ui/render/StillPicture.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "engine/ui/Picture.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/LivePicture.h"

REGISTER(StillPicture);
REGISTER(StillStudio);

static constexpr Vector3 farBelow{-80, -500, 0};

void StillPicture::OnEnable() { Show(*Get<Picture>(), stage.Get()); }

/// How many pixels wide the picture is on the screen, and some more for smooth edges. In a window that has grown it is drawn again.
static int CountPixels(const Picture& where) {
    constexpr float units = 724, smoothness = 1.5f;
    return std::clamp(int(std::ceil(units * smoothness * where.Get<Element>()->GetPixelsPerUnit())), 64, 1024);
}

void StillPicture::Show(Picture& where, const Ref<Template>& stage) {
    auto& content = Statics<Content>();
    std::string name = stage->name + "Picture";
    LivePicture* picture = content.Find<LivePicture>(name);
    if (!picture) {
        picture = &content.Make<LivePicture>(name);
        picture->size = {};
        picture->order = [picture, stage] {
            if (auto studio = StillStudio::Instance()) studio->Order(*picture, stage);
        };
    }
    where.SetLive(picture);
    int pixels = CountPixels(where);
    if (picture->size.x < pixels) {
        picture->size = {pixels, pixels};
        picture->SetTexture(0);
    }
    if (!picture->GetTexture()) picture->order();
}

void StillStudio::Order(LivePicture& picture, const Ref<Template>& stage) {
    std::pair order{Ref(&picture), stage};
    if (!Contains(orders, order)) orders.push_back(order);
}

void StillStudio::OnFrame() {
    if (standing && orders.front().first->GetTexture()) {
        standing->SetActive(false);  // at once: the next one stands in the same place
        TheWorld().Destroy(*standing);
        standing = nullptr;
        orders.erase(orders.begin());
    }
    if (!standing && !orders.empty()) SetUp();
}

void StillStudio::SetUp() {
    auto& [picture, stage] = orders.front();
    SceneObject& made = stage->BuildAsleep();
    made.GetInChildren<Camera>(true)->picture = picture;
    TheWorld().Wake(made);
    made.SetLocalPosition(farBelow);
    standing = &made;
}
