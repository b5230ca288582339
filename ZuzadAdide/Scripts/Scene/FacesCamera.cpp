#include "ZuzadAdide/Scripts/Scene/FacesCamera.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZuzadAdide
{
REGISTER(FacesCamera)

void FacesCamera::OnUpdate()
{
    GetNode().SetRotation(FromEuler(30, 0, 0));
}
}
