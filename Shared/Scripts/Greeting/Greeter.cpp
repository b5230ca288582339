/*
 * Lets characters answer a greeting, either all together through `ReturnHello` or only those below
 * a touched node through `GreetedByTouch`. Both ways end in `Answer`, which picks the clip and the
 * words by `_answerCount`.
 */
#include "Shared/Scripts/Greeting/Greeter.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Scene.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

namespace Corvalenta::Shared
{
// A greeter without words needs no `_bubble`, but one with words must have it.
COMPONENT(Greeter, Component, _hearts, _clips, _words, Optional(_bubble), _answersHello)

void Greeter::ReturnHello()
{
    for (Greeter* const greeter : FindAllInScenes<Greeter>(Search::Active))
    {
        if (greeter->_answersHello)
        {
            greeter->Answer();
        }
    }
}

void Greeter::OnEnabled()
{
    // Words that were cut off when he disappeared don't come back with him: their clip is shown at its end.
    if (_bubble && _answerCount > 0 && !_clips.empty())
    {
        // The count is already one past the last answer. After four answers with three clips, (4 -
        // 1) % 3 gives index 0, the clip that was played last.
        GetNode().GetAbove<ClipPlayer>(Search::Active)->Sample(_clips[(_answerCount - 1) % _clips.size()], 1);
    }
}

void Greeter::Answer()
{
    _hearts->Play();
    if (!_words.empty())
    {
        // Words and clips wrap around separately. With three clips and two words, the fourth
        // answer combines clip 0 with words 1.
        _bubble->SetText(_words[_answerCount % _words.size()]);
    }
    if (!_clips.empty())
    {
        GetNode().GetAbove<ClipPlayer>(Search::Active)->Play(_clips[_answerCount % _clips.size()]);
    }
    // Raised only after both picks, so that they use the same count.
    ++_answerCount;
}

REGISTER(GreetedByTouch)

void GreetedByTouch::OnCreated()
{
    GetInput().FingerBegan.Subscribe(this, &GreetedByTouch::OnFinger);
}

void GreetedByTouch::OnFinger(const Finger& finger)
{
    // Each instance hears about each finger, so it reacts only if the search finds this very
    // instance.
    if (FindUnder<GreetedByTouch>(finger, {.IncludesTriggers = true}) == this)
    {
        for (Greeter* const greeter : GetNode().GetAllBelow<Greeter>(Search::Active))
        {
            greeter->Answer();
        }
    }
}
}
