/*
 * Passes an item's progress to the bar's fill and label, and its size and visibility to animator
 * flags.
 */
#include "Games/TownMerge/Scripts/Board/TownMergeItemInfoBar.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"

#include <fmt/format.h>

namespace Corvalenta::TownMerge
{
COMPONENT(TownMergeItemInfoBar, Component, _slider, _text, _animator)

void TownMergeItemInfoBar::UpdateUI(int current, int max)
{
    // The casts keep the fraction: 3 of 5 fills 0.6, where integer division would give 0.
    _slider->SetFill(static_cast<float>(current) / static_cast<float>(max));
    _text->SetText(fmt::format("{}/{}", current, max));
}

void TownMergeItemInfoBar::Expand(bool expand)
{
    _animator->SetFlag("Expand", expand);
}

void TownMergeItemInfoBar::Hide(bool hide)
{
    _animator->SetFlag("Hidden", hide);
}
}
