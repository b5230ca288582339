#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialTextUI.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

RovivOvoduzetTutorialTextUIHandle::RovivOvoduzetTutorialTextUIHandle(ReadOnlyProperty<std::string> tutorialText,
                                                                     ReadOnlyProperty<bool> shouldHide)
    : TutorialText(std::move(tutorialText)), ShouldHide(std::move(shouldHide))
{
}

COMPONENT(RovivOvoduzetTutorialTextUIRoot, UIRoot, _textField, _hideArea, _animator)

void RovivOvoduzetTutorialTextUIRoot::Init()
{
    Handle().TutorialText.Subscribe(this,
                                    [this](const std::string& text)
                                    {
                                        _animator->SetTrigger("Highlight");
                                        _textField->Set(text);
                                    });
    _hideArea->ActiveWhile(NotLatest(Handle().ShouldHide));
}
}
