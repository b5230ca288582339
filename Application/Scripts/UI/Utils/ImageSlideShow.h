#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIElement.h"

#include <vector>

namespace Corvalenta::Application
{
// Shows one picture after the other; each moves slowly, grows, and fades in over the one before it. It goes on
// while a game stands still.
class ImageSlideShow final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Begins anew. A picture is a template that fills the image it is put into.
    void StartSlideShow(std::vector<Template<Node>> sprites);

private:
    Task<> Play(std::vector<Template<Node>> sprites, CancellationToken ct);

    Ref<UIElement> _imageA;
    Ref<UIElement> _imageB;
    float _cycleTime = 10;
    float _crossFadeTime = 2;
    float _scaleFactor = 1.3f;

    CancellationSource _running;
    TweenSlot _tweens[2];
};
}
