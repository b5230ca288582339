#pragma once

#include "Engine/UI/UIComponent.h"

#include <cstdint>

// Movements that only the picture knows of. Positions, sizes and touches do not change, nothing waits for their end,
// and a run without a picture does not spend time on them.
namespace Corvalenta
{
enum class Entrance : std::uint8_t
{
    Fade,
    Pop,  // grows beyond its size and back
    Rise, // from below
    Drop, // from above
};

// The picture at a share of its way in, from 0 to 1.
void Enter(PaintState& state, Entrance entrance, float share);

// How the element comes each time that it or its canvas is shown.
class Appear final : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void Begin();
    void OnEnabled() override { Begin(); }
    void Prepare(PaintState& state) const override;

private:
    Entrance _entrance = Entrance::Fade;
    float _seconds = 0.25f;
    float _delay = 0;
    float _delayPerSibling = 0; // lets the lines of a list come one after the other

    double _start = 0;
};

// Draws attention: the element breathes.
class Pulse final : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void Prepare(PaintState& state) const override;

private:
    float _growth = 0.05f;
    float _seconds = 1.2f; // of one breath
    float _sway = 0;       // degrees to either side
};

class Spin final : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void Prepare(PaintState& state) const override;

private:
    float _degreesPerSecond = -180;
};
}
