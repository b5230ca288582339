#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIElement.h"

#include <vector>

namespace Corvalenta::Application
{
// Shows one picture after the other. Each moves slowly, grows, and fades in above the one before it. The show continues
// while a game has stopped its time.
class ImageSlideShow final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Starts the show from the first picture. Each picture is a template that fills the image that it is put into.
    void StartSlideShow(std::vector<Template<Node>> sprites);

private:
    Task<> Play(std::vector<Template<Node>> sprites, CancellationToken ct);

    Ref<UIElement> _imageA;
    Ref<UIElement> _imageB;
    float _cycleTime = 10;     // seconds that each picture moves
    float _crossFadeTime = 2;  // the last seconds of that, in which the next picture fades in above it
    float _scaleFactor = 1.3f; // to which each picture grows

    CancellationSource _running;
    TweenSlot _tweens[2];
};
}
