/*
 * Varies how a block looks by switching child nodes on and off, tinting renderers and turning
 * parts. The choices that depend on place go through the `Block` on the same node to its cell, so
 * the block must have been given a cell before they run. `OnStart` handles the random tint and the
 * turn at the border, while `CellGrid` calls the methods that dress a new or moved block.
 * `_ownColors` holds saved tints only while a highlight lasts.
 */
#include "ZuzadAdide/Scripts/Grid/BlockLook.h"

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

namespace Corvalenta::ZuzadAdide
{
void BlockLook::Fields(FieldVisitor& visit)
{
    LIST_FIELDS(BlockLook, _randomColor, _darkerBaseColor, _randomEnableObjects, _enableChance, _enableOne,
                Optional(_adaptiveRotationObject));
    visit("ColorTweenObjects", _colorTweenObjects);
    visit("RandomRotateObjects", _randomRotateObjects);
    visit("VariationA", Optional(_variationA));
    visit("VariationB", Optional(_variationB));
}
REGISTER(BlockLook)

void BlockLook::OnStart()
{
    if (_randomColor)
    {
        Random& random = GetRandom();
        for (const Ref<Renderer>& part : _colorTweenObjects)
        {
            part->SetTint(Color::FromHsv({random.Unit(), random.Float(0.5f, 0.6f), random.Float(0.5f, 1)}));
        }
    }
    CheckRandomRotations();
}

void BlockLook::CheckRandomizations()
{
    Random& random = GetRandom();
    for (const Ref<Node>& decoration : _randomEnableObjects)
    {
        if (!decoration)
        {
            return; // an empty entry ends the list
        }
        // With `_enableOne` each decoration is switched off here, so that the one picked below is
        // the only one showing. Otherwise each gets its own draw, so none or several may show.
        decoration->SetActive(!_enableOne && random.Chance(_enableChance));
    }
    if (_enableOne && !_randomEnableObjects.empty())
    {
        random.Pick(_randomEnableObjects)->SetActive(true);
    }
}

void BlockLook::CheckBlockVariation()
{
    if (_variationA && _variationB)
    {
        _variationA->SetActive(!IsOnOddSquare());
        _variationB->SetActive(IsOnOddSquare());
    }
}

void BlockLook::CheckBlockColorVariation()
{
    for (const Ref<Renderer>& part : _colorTweenObjects)
    {
        part->SetTint(IsOnOddSquare() ? Color::White : _darkerBaseColor);
    }
}

// Both blocks need both variations, each with a `MeshRenderer`.
void BlockLook::CopyGround(const BlockLook& other)
{
    const auto copy = [](const Ref<Node>& to, const Ref<Node>& from)
    { to->Get<MeshRenderer>()->SetColor(from->Get<MeshRenderer>()->GetColor()); };
    copy(_variationA, other._variationA);
    copy(_variationB, other._variationB);
}

void BlockLook::CheckRandomRotations()
{
    const IntVector2 last = GetCell().GetGrid().GridSize() - 1;
    const IntVector2 place = GetCell().Coordinates();
    const bool isAtBorder = place.x == 0 || place.y == 0 || place.x == last.x || place.y == last.y;
    if (!isAtBorder)
    {
        return;
    }
    constexpr int maxDegrees = 6;
    for (const Ref<Node>& part : _randomRotateObjects)
    {
        const int degrees = GetRandom().IntInclusive(-maxDegrees, maxDegrees);
        // The turn is added to the present rotation, so a second call would turn the part further.
        part->SetLocalRotation(part->LocalRotation() * AngleAxis(static_cast<float>(degrees), Axis::Up));
    }
}

void BlockLook::CheckAdaptiveRotation()
{
    // For a feature this is the track beneath it, which must therefore be on the cell first.
    const Block* track = GetCell().GetBlock();
    if (_adaptiveRotationObject && track && track->IsTrack() && track->ExitDirection() == CellDirection::Up)
    {
        _adaptiveRotationObject->SetLocalRotation(FromEuler(0, -90, 0));
    }
}

void BlockLook::Highlight(Color color)
{
    // Without this, a second highlight would save the first one's tint as the block's own color.
    EndHighlight();
    for (const Ref<Renderer>& part : _colorTweenObjects)
    {
        _ownColors.push_back(part->GetTint());
        part->SetTint(color);
    }
}

void BlockLook::EndHighlight()
{
    // Color i belongs to part i, because `Highlight` saves them in list order. Without a highlight
    // the loop does nothing.
    for (std::size_t i = 0; i < _ownColors.size(); ++i)
    {
        _colorTweenObjects[i]->SetTint(_ownColors[i]);
    }
    _ownColors.clear();
}

Cell& BlockLook::GetCell() const
{
    return Get<Block>()->GetCell();
}

bool BlockLook::IsOnOddSquare() const
{
    const IntVector2 place = GetCell().Coordinates();
    // (2, 3) adds up to 5, so it is odd; its four neighbours add up to 4 or 6.
    return (place.x + place.y) % 2 != 0;
}
}
