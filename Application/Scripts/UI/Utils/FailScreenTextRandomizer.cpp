/*
 * Picks a random entry from a list of texts and shows it, once, when the component is created.
 */
#include "Application/Scripts/UI/Utils/FailScreenTextRandomizer.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(FailScreenTextRandomizer, Component, _text, _possibleTexts)

void FailScreenTextRandomizer::OnCreated()
{
    _text->Set(GetRandom().Pick(_possibleTexts));
}
}
