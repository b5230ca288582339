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

// Somebody who has a block as his place, and may talk: a settler, the swimmer, the silent worker.
class TownMergeCharacter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    // Registers the character's quest: a settler who is hidden on sunken land has none yet.
    void OnEnabled() override;
    void OnDisabled() override;

    // With `setAsOnTapDialgue`, this is also what the character answers to later taps.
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
    Ref<Node> ModelParent;                     // holds the visible figure
    std::vector<std::string> OnRevealDialogue; // lines of a settler whose land has just risen
    std::string OnTapDialogue;                 // if empty, the character never tells his wish
    // A settler's wish is one of these: raise this tile, build a house of this kind, or build this many houses.
    Ref<TownMergeBlock> TargetBlock;
    std::string TargetHouseID;
    int TargetHouseAmount = 0;
    std::vector<std::string> TargetFulfilledDilogue; // the farewell of a settler whose wish was about houses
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
