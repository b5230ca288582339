#include "Application/Scripts/UI/Utils/FailScreenTextRandomizer.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(FailScreenTextRandomizer, Component, _text, _possibleTexts)

void FailScreenTextRandomizer::OnCreated()
{
    _text->Set(Engine::Current().GetRandom().Pick(_possibleTexts));
}
}
