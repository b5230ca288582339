#pragma once

#include "Engine/UI/UIComponent.h"

#include <cstdint>

// Effects that only change how an element is drawn. Its position, its size and the area that can be touched stay the
// same, and no code waits for the end of an effect. In a run without pictures, effects cost no time.
namespace Corvalenta
{
enum class Entrance : std::uint8_t
{
    Fade,
    Pop,  // grows beyond its size and back
    Rise, // from below
    Drop, // from above
};

// Changes how an element is drawn while it comes in. `share` is how far it has come, from 0 to 1.
void Enter(PaintState& state, Entrance entrance, float share);

// Lets the element come in with an effect each time that it or its canvas is shown.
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
    // Added to the delay for each sibling before this one, so that the lines of a list appear one after the other.
    float _delayPerSibling = 0;

    double _start = 0;
};

// Draws attention to the element by letting it grow and shrink all the time.
class Pulse final : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;
    void Prepare(PaintState& state) const override;

private:
    float _growth = 0.05f; // fraction of the element's size
    float _seconds = 1.2f; // for growing and shrinking once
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
