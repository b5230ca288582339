/*
 * Runs an endless show on two images that take turns. The one whose turn it is gets a new picture
 * as its child, comes to the front and fades in above the other, which is then hidden. Turns
 * overlap, so each image has its own tween slot.
 */
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
COMPONENT(ImageSlideShow, Component, _imageA, _imageB, _cycleTime, _crossFadeTime, _scaleFactor)

void ImageSlideShow::StartSlideShow(std::vector<Template<Node>> sprites)
{
    // The old show must end first, because its cleanup returns the images to the places that
    // `Play` reads at its start.
    std::exchange(_running, {}).Cancel();
    if (sprites.empty())
    {
        LogWarning("ImageSlideShow: Attempt to start slide show with no sprites");
        return;
    }
    Play(std::move(sprites), _running.Token()).Forget();
}

Task<> ImageSlideShow::Play(std::vector<Template<Node>> sprites, CancellationToken ct)
{
    // The first picture is put into B, so that A is the first to fade in.
    const Ref<UIElement> images[] = {_imageB, _imageA};
    const Vector2 places[] = {_imageB->AnchoredPosition(), _imageA->AnchoredPosition()};
    // The loop below has no exit, so this runs when the task is cancelled or destroyed. The images
    // may be gone by then, hence the check.
    const Utils::Scope end{[&]
                           {
                               for (int i = 0; i < 2; ++i)
                               {
                                   _tweens[i].Kill();
                                   if (images[i])
                                   {
                                       images[i]->SetAnchoredPosition(places[i]);
                                   }
                               }
                           }};
    // The previous show may have ended while a picture faded in.
    FadedThing(*_imageA).SetOpacity(0);
    FadedThing(*_imageB).SetOpacity(1);
    for (std::size_t index = 0;; ++index)
    {
        // Even turns use B and odd ones A. With three pictures, turn 3 shows the first picture
        // again, this time in A.
        const std::size_t turn = index % 2;
        UIElement& image = *images[turn];
        while (image.GetNode().ChildCount() > 0)
        {
            Destroy(image.GetNode().Child(0));
        }
        sprites[index % sprites.size()].Instantiate(image.GetNode());
        image.GetNode().SetActive(true);
        image.GetNode().SetLastSibling();

        Sequence sequence{*this};
        sequence.On(TimeBase::Unscaled);
        // The image moves from its own resting height to 0, so its place in the scene sets how far
        // and which way it moves.
        sequence.Append(AnchoredMoveYTo(image, 0, _cycleTime).From(places[turn].y).Eased(Ease::Linear))
            .Join(ScaleTo(image, _scaleFactor, _cycleTime).From(1));
        // The first picture has nothing to cover, and its image is opaque already.
        if (index > 0)
        {
            // What has been covered need not be drawn.
            const auto hideLast = [last = images[1 - turn]] { last->GetNode().SetActive(false); };
            sequence.Join(FadeTo(image, 1, _crossFadeTime).From(0).OnDone(hideLast));
        }
        // The tween outlasts the wait below by the cross-fade time. By default the next turn
        // begins after 8 of the 10 seconds, and both images move during the last 2.
        _tweens[turn] = sequence;
        // At least one frame passes for each picture, whatever values the times have.
        co_await Delay(std::max(0.001f, _cycleTime - _crossFadeTime), TimeBase::Unscaled);
    }
}
}
