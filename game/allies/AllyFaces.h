// Portraits of allies and heroes for cards; allies wear the outfit of their tier:
//   AllyFaces::Show(*icon, kind, ally->Tier);
#pragma once
#include "engine/data/Template.h"

class AllyData;
class Picture;

struct AllyFaces {
    /// In content the Picture is left empty: {"name": "Face", "icon": "", "size": 300}.
    static void Show(Picture&, const Ref<AllyData>&, int tier = 1);
    static void Show(Picture&, const std::string& name, const Ref<Template>& figure);
};
