/*
 * Sets up what the prototype scenes share: buttons that end the scene, a sound for touches, the
 * return after a fall, and the character's tool and animations. `OnStart` makes all the
 * connections, and the rest runs as a reaction to events. A button reaches its action through
 * `EndSceneBy` only if `IsMeant` agrees, which may take a second press. Separately,
 * `AnimationEvents` passes the attack in an animation clip on to the player or digger.
 */
#include "Legacy/Scripts/Prototypes/Prototype.h"

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorTable.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/SceneEnding.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Hexa/Player.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Player/PlayerGroundDetection.h"
#include "Legacy/Scripts/SandBox/Digger.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"

#include <functional>
#include <utility>

namespace Corvalenta::Legacy
{
COMPONENT(Prototype, Component, _homeButton, _resetButton, Optional(_nextButton), Optional(_fallEffect), _returnEffect,
          Optional(_tool), _table, Optional(_question))
REGISTER(AnimationEvents)

namespace
{
constexpr double SecondsToRead = 0.6;
constexpr double SecondsToAnswer = 4;
}

void OnSceneEnding(Component& owner, std::function<void()> action)
{
    // The event reports any scene that ends, so the action runs only for the scene of `owner`.
    SceneEnding().Subscribe(&owner,
                            [&owner, action = std::move(action)](const Scene& scene)
                            {
                                if (scene == owner.GetNode().GetScene())
                                {
                                    action();
                                }
                            });
}

void Prototype::OnStart()
{
    UISystem::Current().Touched.Subscribe(this, &Prototype::AnswerTouch);
    EndSceneBy(*_resetButton, [this] { Get<ChangeScene>()->ResetScene(); });
    if (_nextButton)
    {
        EndSceneBy(*_nextButton, [this] { Get<ChangeScene>()->ChangeToIndex(0); });
    }
    if (PlayerGroundDetection* ground = PlayerGroundDetection::Instance())
    {
        ground->FallingOff.Subscribe(this, &Prototype::EndFall);
    }
    Manager* manager = Manager::Instance();
    // Everything above also works without a `Manager`. The home button and the character need one.
    if (!manager)
    {
        return;
    }
    EndSceneBy(*_homeButton, [] { Manager::Instance()->LoadHome(); });

    const Ref<CharacterVisuals> character = manager->GetCharacterVisuals();
    if (_tool)
    {
        character->SetRightHandItem(*_tool);
    }
    if (_table)
    {
        character->GetAnimator().SetTable(**_table);
    }
    // The character belongs to the `Manager` and not to this scene, so the changes made above are
    // followed by a `Restore`. The reference is checked because the character may be gone by then.
    OnSceneEnding(*this,
                  [character]
                  {
                      if (character)
                      {
                          character->Restore();
                      }
                  });
}

void Prototype::EndSceneBy(Button& button, std::function<void()> end)
{
    button.Clicked.Subscribe(this,
                             [this, &button, end = std::move(end)]
                             {
                                 if (IsMeant(button))
                                 {
                                     end();
                                 }
                             });
}

// Decides whether a press counts. It does at once if there is no question to ask or the player is
// dead. Otherwise the first press shows the question and returns false, and the same button must
// be pressed again. After a first press at 10.0 seconds, one at 10.3 is ignored as too early and
// one at 11.0 counts. After about 14.0 the question is gone, and a press asks anew.
bool Prototype::IsMeant(const Button& button)
{
    const Hexa::Player* player = Hexa::Player::Instance();
    const bool isOver = player && player->IsDead();
    if (!_question || isOver)
    {
        return true;
    }
    // Another button does not confirm the question. It takes the question over below, with a new
    // start time.
    if (_askedButton == &button)
    {
        return GetClock().Now() >= _askedAt + SecondsToRead;
    }
    _askedButton = button;
    _askedAt = GetClock().Now();
    _question->SetActive(true);
    // Content places the bubble with its arrow below the home button. For another button it moves sideways.
    UIElement& bubble = *_question->FindBelow("AgainHint")->Get<UIElement>();
    bubble.LayoutNow();
    // Relative to the home button: with that at x -300 and the pressed one at x 100, the bubble
    // moves to 400. For the home button itself the result is 0.
    bubble.SetAnchoredPosition({button.GetNode().LocalPosition().x - _homeButton->GetNode().LocalPosition().x, 0});
    // Ends the countdown of an earlier question, which would otherwise hide this one too soon.
    _asking.Stop();
    _asking = StartRoutine(
        [this](CancellationToken) -> Task<>
        {
            co_await Delay(SecondsToAnswer);
            // From now on, the same button has to ask again.
            _askedButton = nullptr;
            if (_question) // null in the frame in which the scene ends
            {
                _question->SetActive(false);
            }
        });
    return false;
}

void Prototype::AnswerTouch(const Ref<Control>&, TouchKind kind)
{
    // Other kinds of touch make no sound.
    if (kind == TouchKind::Click)
    {
        Get<AudioSource>()->Play();
    }
}

void Prototype::EndFall()
{
    // Needs no check, because `FallingOff` is raised only while there is a player.
    const Node& player = PlayerController::Instance()->GetNode();
    if (_fallEffect)
    {
        // Must come before the reset, as it marks the place of the fall, raised to height 0. The
        // effect at the end uses the position after the reset.
        _fallEffect.Instantiate(nullptr, {WithY(player.Position(), 0)});
    }
    PlayerGroundDetection::Instance()->ResetToLastSafePosition();
    // Without this, the player would arrive with the speed of his fall.
    player.Get<Body>()->SetVelocity(Vector3(0));
    _returnEffect.Instantiate(nullptr, {player.Position()});
}

void AnimationEvents::OnClipEvent(const ClipEvent& event)
{
    // Events with other names are ignored.
    if (event.Name == "Attack")
    {
        Attack();
    }
}

void AnimationEvents::Attack()
{
    // Both are looked up independently, so a scene can have either of them, both or none.
    if (Hexa::Player* player = Hexa::Player::Instance())
    {
        player->Attack();
    }
    if (SandBox::Digger* digger = SandBox::Digger::Instance())
    {
        digger->Attack();
    }
}
}
