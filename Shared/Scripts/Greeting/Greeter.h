#pragma once

#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class ParticleEmitter;
struct Finger;
class WorldText;
}

namespace Corvalenta::Shared
{
// A character that answers when the player says hello: always with hearts, and with a clip and a few words if it has
// any.
class Greeter final : public Component
{
public:
    // Lets every active character in the loaded scenes answer.
    static void ReturnHello();

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;

    void Answer();

private:
    Ref<ParticleEmitter> _hearts;
    // Taken in turn, one at each hello. The nearest `ClipPlayer` on this node or above knows the clips, and `_bubble`
    // shows the words.
    std::vector<std::string> _clips;
    std::vector<std::string> _words;
    Ref<WorldText> _bubble;
    // False for a thing, which only answers a touch.
    bool _answersHello = true;

    std::size_t _answerCount = 0;
};

// Lets the active greeters on its node and below answer alone when the player touches a collider there.
class GreetedByTouch final : public Component
{
public:
    void OnCreated() override;

private:
    void OnFinger(const Finger& finger);
};
}
