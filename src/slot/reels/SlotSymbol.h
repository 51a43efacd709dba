// A symbol on a reel: its sprite, and what lies over it: its win animation, the effect under which it
// changes, and whatever a machine puts there.
#pragma once

#include <string>

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "core/SceneObjects.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class SlotSymbol : public Object {
public:
    SlotSymbol(ObjectRef symbol, ObjectRef effectLayer, const SlotBasicParam& basic);

    // --- its look ---
    const std::string& spriteName() const;
    void ChangeSprite(const std::string& sprite);  // at the size in which it was drawn
    virtual void ChangeSprite(const std::string& sprite, bool isFacebookIcon, bool useDummyIcon);
    const Vec3& localPosition() const { return symbol_->position(); }
    void set_localPosition(Vec3 position) { symbol_->SetPosition(position); }

    // --- its win animation, which hides the symbol ---
    virtual void StartAnimation();
    virtual void StartAnimationFBIcon() { StartAnimation(); }
    void StartAnimation(const ObjectRef& animationForm);
    void StopAnimation();                                     // the next start shows it again
    void EndAnimation();                                      // for good
    float symbolAnimTime() const { return symbolAnimTime_; }  // seconds

    // --- the effect under which it changes ---
    static std::string GetChangeEffectPath(const SlotBasicParam& basic);  // of the built-in template
    void StartChangeEffect();
    void StopChangeEffect();
    void EndChangeEffect();

    // --- other things over it ---
    void CreateObjectOnSymbol(const ObjectRef& form);
    void DeleteCreatedObjects();

    // --- falling ---
    void UpdateMoveStartPosition() { moveStartPosition_ = localPosition(); }
    // Falls from where the symbol stood at UpdateMoveStartPosition. True when it has come as far as
    // `distance`.
    bool SymbolMove(Vec3 acceleration, double time, Vec3 distance);

    void InitCommonAtlas(Ref<Atlas> atlas) { commonAtlas_ = std::move(atlas); }

protected:
    // Puts a copy of the form over the symbol; none without a form.
    ObjectRef CreateOnLayer(const ObjectRef& form) const;
    // Shows the win animation, which is made at first from the built-in template at this address. Without a
    // template nothing changes.
    void ShowAnimation(const std::string& address);
    Task<void> StartAddressableAnimationAsync();

    ObjectRef symbol_;
    Ref<Sprite> sprite_;
    ObjectRef effectLayer_;
    bool isAddressable_;
    std::string symbolPath_;  // of its win animations, with a gap for the name of the sprite
    Ref<Atlas> commonAtlas_;

private:
    static constexpr const char* CHANGE_EFFECT_LOCATION =
        "Scene/Casino2D$PATH$/Prefab/Slot/$SLOT_NAME$_symbolchange.prefab";

    void ShowAnimation();
    void HideBehindAnimation();

    std::string changeEffectPath_;
    ObjectRef symbolAnimation_;
    std::int32_t animationRequest_ = 0;  // differs after each start and stop
    ObjectRef symbolChangeEffect_;
    RefList<SceneObject> createdSymbolEffectList_;
    float symbolAnimTime_ = 0;
    Vec3 moveStartPosition_{0};
    LoadedAddressableAssetsReleaser loadedAssetsReleaser_;
};

}  // namespace Kd521
