// Not used by the game so far. A sprite with a material of its own, so that an effect changes it alone.
#pragma once

#include "core/Names.h"
#include "engine/Fields.h"
#include "engine/ui/Material.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UISpritePj : public Sprite {
public:
    // Empty for a plain sprite. Without an atlas it cannot be set.
    std::string shader() const { return material() ? material()->shader() : std::string(); }
    void SetShader(const std::string& shader);

    // How far the effect goes: its number "_Rate".
    float matrialRate() const { return mNewMatrialRate; }
    void set_matrialRate(float rate);

protected:
    void OnFieldsWritten() override;

private:
    std::string mCastomShader;  // for code that switches the effect on
    float mNewMatrialRate = 0;

    TEMPLATE_FIELDS(UISpritePj, mCastomShader, mNewMatrialRate)
};

}  // namespace Kd521
