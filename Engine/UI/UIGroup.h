#pragma once

#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// Sets opacity, tint and the reaction to touches for its element and everything below it.
class UIGroup final : public UIComponent
{
public:
    void Fields(FieldVisitor& visit) override;

    // With opacity 0 the group is invisible, but still catches touches.
    float Opacity() const { return _opacity; }
    void SetOpacity(float opacity) { _opacity = opacity; }
    // A color that is multiplied into the colors of the whole group, except for canvases in it.
    Color Tint() const { return _tint; }
    void SetTint(Color tint) { _tint = tint; }
    // If false, the group's controls keep their look, but refuse all touches.
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    // If true, touches reach what lies below, as if the group were not there.
    bool LetsTouchesThrough() const { return _letsTouchesThrough; }
    void SetLettingTouchesThrough(bool lets) { _letsTouchesThrough = lets; }

    void Prepare(PaintState& state) const override;

private:
    float _opacity = 1;
    Color _tint = Color::White;
    bool _isInteractable = true;
    bool _letsTouchesThrough = false;
};

// The combined effect of all groups on a node and above it.
bool AreGroupsInteractable(const Node& node);
bool DoGroupsLetTouchesThrough(const Node& node);
float OpacityOfGroups(const Node* node); // 1 for null, the parent of a root
}
