#pragma once

#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Shared
{
class SpeechBubble;
}

namespace Corvalenta::TownMerge
{
class Quests;
class TownMergeBlock;

// Somebody who stands on a block and talks: a settler with a wish, the swimmer, the worker.
class TownMergeCharacter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    // His quest counts only while he can be seen.
    void OnEnabled() override;
    void OnDisabled() override;

    void Say(const std::string& text, bool setAsOnTapDialgue = false);
    void HideSpeechBubble();
    void ShowCloseUp(bool isShown);

    void AssingAnimator(Animator& animator);
    void AnimationSwimming(bool enabled) { SetFlag("Swimming", enabled); }
    void AnimationShivering(bool enabled) { SetFlag("Cold", enabled); }
    void AnimationHappyWave(bool enabled) { SetFlag("HappyWave", enabled); }
    void AnimationLookAtCamera(bool enabled) { SetFlag("LookAtCamera", enabled); }
    void AnimationJump();
    void ScaleDown();
    // Jumps there and shrinks away; the house, if there is one, greets him. The tutorial's text goes.
    void MoveInto(Vector3 position, TownMergeBlock* house);

    Ref<TownMergeBlock> MyBlock; // on the node above
    Ref<Node> CloseUpCamera;
    Ref<Node> ModelParent;
    std::vector<std::string> OnRevealDialogue;
    std::string OnTapDialogue; // empty: he never talks by himself
    // His wish is one of these: that this tile be raised, a house of this kind, or so many houses.
    Ref<TownMergeBlock> TargetBlock;
    std::string TargetHouseID;
    int TargetHouseAmount = 0;
    std::vector<std::string> TargetFulfilledDilogue;
    // What he is saying about his wish.
    Routine Dialogue;

private:
    void SetFlag(const char* name, bool value);

    Ref<Node> _speechBubbleAnchor;
    Ref<Animator> _animator;
    Ref<Shared::SpeechBubble> _speechBubble;
    Ref<Quests> _quests;
};
}
