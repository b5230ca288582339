/*
 * Makes a figure on a block speak, gesture and move into a house. The character finds its block
 * once, on creation, but looks up the quests and joins them whenever it is enabled, so it can
 * speak only after that. Speaking marks it as the one who talks, which lets the quests silence it
 * before another begins. Gestures go to an animator that may be assigned late or be missing.
 */
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Shared/Scripts/Town/SpeechBubble.h"

namespace Corvalenta::TownMerge
{
COMPONENT(TownMergeCharacter, Component, Optional(CloseUpCamera), ModelParent, OnRevealDialogue, OnTapDialogue,
          Optional(TargetBlock), TargetHouseID, TargetHouseAmount, TargetFulfilledDilogue, _speechBubbleAnchor,
          Optional(_animator))

void TownMergeCharacter::OnCreated()
{
    MyBlock = GetNode().GetAbove<TownMergeBlock>(Search::All);
}

void TownMergeCharacter::OnEnabled()
{
    _quests = GetNode().GetAbove<Quests>(Search::All);
    if (_quests)
    {
        _quests->Register(*this);
    }
}

void TownMergeCharacter::OnDisabled()
{
    if (_quests)
    {
        _quests->Unregister(*this);
    }
}

void TownMergeCharacter::Say(const std::string& text, bool setAsOnTapDialgue)
{
    TownMergeEngine& engine = MyBlock->GetEngine();
    // The first line creates the bubble and later lines reuse it, so a character who never speaks
    // has none.
    if (!_speechBubble)
    {
        _speechBubble = engine.GetUI().CreateSpeechBubble(*_speechBubbleAnchor);
    }
    _speechBubble->SetText(text);
    engine.GetEffects().Play(Effect::Speech, GetNode().Position());
    _quests->TalkingCharacter = *this;
    if (setAsOnTapDialgue)
    {
        OnTapDialogue = text;
    }
}

void TownMergeCharacter::HideSpeechBubble()
{
    if (_speechBubble)
    {
        _speechBubble->Hide();
    }
    // Another character may have begun to speak since, and must stay the one whom the quests can
    // silence.
    if (_quests && _quests->TalkingCharacter == this)
    {
        _quests->TalkingCharacter = nullptr;
    }
}

void TownMergeCharacter::ShowCloseUp(bool isShown)
{
    if (CloseUpCamera)
    {
        CloseUpCamera->SetActive(isShown);
    }
}

void TownMergeCharacter::AssingAnimator(Animator& animator)
{
    _animator = animator;
}

void TownMergeCharacter::SetFlag(const char* name, bool value)
{
    // Without an animator the flag is dropped and not kept, so an animator that is assigned later
    // starts without it.
    if (_animator)
    {
        _animator->SetFlag(name, value);
    }
}

void TownMergeCharacter::AnimationJump()
{
    if (_animator)
    {
        _animator->SetTrigger("Jump");
    }
}

void TownMergeCharacter::ScaleDown()
{
    if (_animator)
    {
        // Scales the animator's node and not the block's, from 0.2 to 1.2 seconds after this call.
        ScaleTo(_animator->GetNode(), 0, 1).Delayed(0.2); // begins during the jump into the house
    }
}

void TownMergeCharacter::MoveInto(Vector3 position, TownMergeBlock* house)
{
    TownMergeEngine& engine = MyBlock->GetEngine();
    AnimationJump();
    MyBlock->Move(position, /*jump=*/true);
    // Disables the collider that `Move` has enabled. The invisible rest of the character must not catch touches that
    // are meant for the house.
    MyBlock->Dragged();
    ScaleDown();
    if (house)
    {
        // The effect reads the house's coordinates only when it plays, after the interval and the
        // swelling, so it appears where the house is by then.
        Sequence(*house)
            .AppendInterval(0.4) // until the character is about to land
            .Append(Swell(house->GetNode()))
            .AppendCall(
                [&engine, house]
                { engine.GetEffects().Play(Effect::HouseAppear, engine.GetBoard().PositionOf(house->Coordinates)); });
    }
    engine.GetUI().HideTutorialText();
}
}
