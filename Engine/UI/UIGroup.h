#pragma once

#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// Governs the element with all that is below it.
class UIGroup final : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;

    // 0 is invisible, and still catches touches.
    float Opacity() const { return _opacity; }
    void SetOpacity(float opacity) { _opacity = opacity; }
    // Multiplied into the colors of everything below.
    Color Tint() const { return _tint; }
    void SetTint(Color tint) { _tint = tint; }
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    bool LetsTouchesThrough() const { return _letsTouchesThrough; }
    void SetLettingTouchesThrough(bool lets) { _letsTouchesThrough = lets; }

    void Prepare(PaintState& state) const override;

private:
    float _opacity = 1;
    Color _tint = Color::White;
    bool _isInteractable = true;
    bool _letsTouchesThrough = false;
};

// What the groups on and above a node make of it together.
bool AreGroupsInteractable(const Node& node);
bool DoGroupsLetTouchesThrough(const Node& node);
float OpacityOfGroups(const Node* node);
}
