#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Application
{
namespace
{
constexpr std::string_view MovingFlag = "moving";
constexpr std::string_view JumpTrigger = "Jump";
constexpr std::string_view SittingFlag = "Sitting";
constexpr std::string_view LayingFlag = "Laying";

constexpr double VanishSeconds = 0.3;
}

COMPONENT(PlayerCharacterVisuals, Component, _characterContainer, Optional(_gameEntryEffect),
          Optional(_particleAttractor))

void PlayerCharacterVisuals::SetupAvatar(IAvatarBehaviour* avatar)
{
    _avatar = avatar;
    const Node* const model = avatar ? avatar->GameObject() : nullptr;
    _instantiatedCharacter = model ? model->Get<Animator>() : nullptr;
    if (_instantiatedCharacter)
    {
        for (const auto& [name, value] : _flags)
        {
            _instantiatedCharacter->SetFlag(name, value);
        }
    }
}

void PlayerCharacterVisuals::SetFlag(std::string_view name, bool value)
{
    _flags[name] = value;
    if (_instantiatedCharacter)
    {
        _instantiatedCharacter->SetFlag(name, value);
    }
}

void PlayerCharacterVisuals::AnimMove()
{
    SetFlag(MovingFlag, true);
}

void PlayerCharacterVisuals::AnimStopMove()
{
    SetFlag(MovingFlag, false);
}

void PlayerCharacterVisuals::AnimJump()
{
    if (_instantiatedCharacter)
    {
        _instantiatedCharacter->SetTrigger(JumpTrigger);
    }
}

void PlayerCharacterVisuals::AnimStartSitting()
{
    SetFlag(SittingFlag, true);
}

void PlayerCharacterVisuals::AnimStopSitting()
{
    SetFlag(SittingFlag, false);
}

void PlayerCharacterVisuals::AnimStartLayingDown()
{
    SetFlag(LayingFlag, true);
}

void PlayerCharacterVisuals::AnimStopLayingDown()
{
    SetFlag(LayingFlag, false);
}

void PlayerCharacterVisuals::AnimGoIntoGame(Vector3 gamePosition)
{
    const Vector3 position = GetNode().Position();
    if (glm::dot(gamePosition, gamePosition) < 1e-10f)
    {
        gamePosition = position + Axis::Forward * 2.0f + Axis::Up;
    }
    if (_particleAttractor)
    {
        _particleAttractor->SetActive(true);
        _particleAttractor->SetParent(nullptr);
        _particleAttractor->SetWorldPose({gamePosition});
    }
    if (_gameEntryEffect)
    {
        _gameEntryEffect->SetActive(true);
    }
    if (_instantiatedCharacter)
    {
        ScaleTo(*_instantiatedCharacter, 0.0f, VanishSeconds);
        MoveYTo(*_instantiatedCharacter, position.y + 1, VanishSeconds);
    }
}
}
