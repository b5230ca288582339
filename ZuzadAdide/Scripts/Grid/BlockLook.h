#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Renderer;
}

namespace Corvalenta::ZuzadAdide
{
class Cell;

// Varies the looks of blocks: by random decorations, and by the place of the cell.
class BlockLook final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // Chooses which decorations a new block shows.
    void CheckRandomizations();
    // These two methods make the grid look like a checkerboard: one chooses between two variations of the block, the
    // other, which nothing in the game calls, between two colors.
    void CheckBlockVariation();
    void CheckBlockColorVariation();
    // Takes over the colors of both variations.
    void CopyGround(const BlockLook& other);
    // Turns parts of blocks at the border of the grid by a few degrees, at random.
    void CheckRandomRotations();
    // For a part that was made for a track along x: turns it if the cell's track leads upwards.
    void CheckAdaptiveRotation();

    // Tints the block until `EndHighlight`.
    void Highlight(Color color);
    void EndHighlight();

private:
    Cell& GetCell() const;
    bool IsOnOddSquare() const;

    bool _randomColor = false;                     // true: gives the block a random tint; no asset does so
    std::vector<Ref<Renderer>> _colorTweenObjects; // the parts that are tinted
    Ref<Node> _variationA;
    Ref<Node> _variationB;
    Color _darkerBaseColor{1, 0.92156863f, 0.015686275f, 1}; // for `CheckBlockColorVariation`
    std::vector<Ref<Node>> _randomEnableObjects;             // the decorations
    float _enableChance = 0.5f;                              // for each decoration
    bool _enableOne = false;                                 // true: shows exactly one of the decorations
    std::vector<Ref<Node>> _randomRotateObjects;
    Ref<Node> _adaptiveRotationObject;

    std::vector<Color> _ownColors; // the original colors while the block is highlighted
};
}
