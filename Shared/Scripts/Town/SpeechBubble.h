#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/WorldToUI.h"

#include <string>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Shared
{
// A bubble on the screen with what somebody in the world says. The template is "Shared/SpeechBubble".
class SpeechBubble final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;

    // Keeps the bubble above `anchor` from now on. The bubble is hidden at first.
    void Setup(Node& anchor);
    bool Visible() const { return GetNode().LocalScale() != Vector3(0); }
    // If the bubble is visible, it shrinks with the old text before it shows the new one.
    void SetText(std::string text);
    void Show();
    void Hide();

private:
    Ref<Text> _text;
    TweenSlot _scaling;
};
}
