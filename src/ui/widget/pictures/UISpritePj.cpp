#include "ui/widget/pictures/UISpritePj.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISpritePj)

void UISpritePj::SetShader(const std::string& shader) {
    if (!atlas()) return;
    if (!material()) SetMaterial(std::make_shared<Material>());
    material()->SetShader(shader);
    set_matrialRate(mNewMatrialRate);
}

void UISpritePj::set_matrialRate(float rate) {
    mNewMatrialRate = rate;
    if (material()) material()->SetNumber("_Rate", rate);
}

// Runs also when an animation clip has changed the rate.
void UISpritePj::OnFieldsWritten() {
    Sprite::OnFieldsWritten();
    set_matrialRate(mNewMatrialRate);
}

}  // namespace Kd521
