// What an element knows of its place when it is shown.
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "tests/TemplateTest.h"

namespace {

/// Reads its size as soon as it is shown, as elements that slide in do.
struct SizeReader : Component {
    Vector2 atFirst{0};
    FIELDS(SizeReader, Component)
    void OnEnable() override { atFirst = Get<Element>()->GetSize(); }
};
REGISTER(SizeReader);

class ShownTest : public TemplateTest {};

TEST_F(ShownTest, WhatBeginsHiddenHasItsSizeAtOnce) {
    SceneObject& made = Make(R"({"Template": {"Made": {"column": [
        {"name": "Late", "active": false, "SizeReader": {}, "column": [{"size": [200, 80]}], "fill": false}]}}})");
    SceneObject& late = *made.GetChildren()[0];
    late.SetActive(true);
    EXPECT_EQ(late.Get<SizeReader>()->atFirst, Vector2(200, 80));
    late.SetActive(false);
    late.GetChildren()[0]->Get<Element>()->SetSize({300, 90});
    late.SetActive(true);
    EXPECT_EQ(late.Get<SizeReader>()->atFirst, Vector2(300, 90)) << "shown again";
}

}  // namespace
