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

// The variety of blocks: decorations that are there or not, and looks that follow from the cell.
class BlockLook final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // Which of its decorations a new block shows.
    void CheckRandomizations();
    // Shows one of two looks, in the pattern of a checkerboard. The same with colors.
    void CheckBlockVariation();
    void CheckBlockColorVariation();
    // Lets what stands on the border of the grid lean a little to the side.
    void CheckRandomRotations();
    // Turns a part that was made for a track along x where the track on the cell runs upwards.
    void CheckAdaptiveRotation();

    // Tints the block for as long as the player points at it.
    void Highlight(Color color);
    void EndHighlight();

private:
    Cell& GetCell() const;
    bool IsOnOddSquare() const;

    bool _randomColor = false;
    std::vector<Ref<Renderer>> _colorTweenObjects; // what is tinted
    Ref<Node> _variationA;
    Ref<Node> _variationB;
    Color _darkerBaseColor{1, 0.92156863f, 0.015686275f, 1};
    std::vector<Ref<Node>> _randomEnableObjects;
    float _enableChance = 0.5f;
    bool _enableOne = false; // exactly one of them
    std::vector<Ref<Node>> _randomRotateObjects;
    Ref<Node> _adaptiveRotationObject;

    std::vector<Color> _ownColors; // while it is highlighted
};
}
