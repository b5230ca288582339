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
    // Registers the character's quest: a settler who is hidden on sunken land has none yet.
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
    // The character jumps to the position and shrinks away; `house`, if not null, swells to greet him. Hides the
    // tutorial's text.
    void MoveInto(Vector3 position, TownMergeBlock* house);

    Ref<TownMergeBlock> MyBlock; // on the parent node
    Ref<Node> CloseUpCamera;
    Ref<Node> ModelParent;
    std::vector<std::string> OnRevealDialogue;
    std::string OnTapDialogue; // if empty, the character never tells his wish
    // A settler's wish is one of these: raise this tile, build a house of this kind, or build this many houses.
    Ref<TownMergeBlock> TargetBlock;
    std::string TargetHouseID;
    int TargetHouseAmount = 0;
    std::vector<std::string> TargetFulfilledDilogue;
    // The running dialogue in which the character tells his wish.
    Routine Dialogue;

private:
    void SetFlag(const char* name, bool value);

    Ref<Node> _speechBubbleAnchor;
    Ref<Animator> _animator;
    Ref<Shared::SpeechBubble> _speechBubble;
    Ref<Quests> _quests;
};
}
