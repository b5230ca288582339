#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
class WorldShape;
class WorldText;
}

namespace Corvalenta::TownMerge
{
// The bar over an item: how many units it has, and how many it needs to level up.
class TownMergeItemInfoBar final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void UpdateUI(int current, int max);
    // Expanded, the bar is large and stands above the item, as during a merge. Otherwise it is small, at the item's
    // foot.
    void Expand(bool expand);
    void Hide(bool hide);

private:
    Ref<WorldShape> _slider;
    Ref<WorldText> _text;
    Ref<Animator> _animator;
};
}
