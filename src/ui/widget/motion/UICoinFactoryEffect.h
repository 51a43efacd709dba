// Coins fly from a reward to the chip counter, which counts up as they land. The counter is lifted in front
// of the window that has paid, and the amount, which that window has registered as an acting buffer, is let
// go:
//
//     Work::chip()->RegistActingBuffer(WINDOW_NAME, reward);
//     UICoinFactoryEffect::CreateUIWorldPos(WINDOW_NAME, 1.5F, reward_, counter, {this, &Bonus::OnPaid});
//
// The amount is let go in any case: also when no coins can fly, or the screen is left while they do.
#pragma once

#include "core/SceneObjects.h"
#include "ui/window/BoardOptions.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

struct CoinFlight {
    std::string bufferName = {};
    Vec2 sPos{0, 0};              // the coins begin here
    Vec2 cPos{0, 0};              // and bend towards here
    ObjectRef coinIcon = {};      // on their way to this icon of the counter, or to the middle
    bool isLocal = false;         // places are below the objects' parents, not in the world
    float deley = 0;              // seconds of real time until the first coin
    float createInterval = 0.1F;  // from coin to coin; at 0 there are none
    float moveDuration = 0.5F;    // of one coin's flight
    float effectDuration = 1.7F;  // seconds in which coins set out
    float endDeley = 0;           // seconds from the last coin to the end of the effect
};

class UICoinFactoryEffect : public UIBoardBase {
public:
    using WIDGETLAYER = Kd384varn::WIDGETLAYER;

    static constexpr const char* WINDOW_NAME = "CoinFactory";
    static constexpr float END_DELAY_MEDIUM = 0.5F;

    // One effect at a time. The callback runs at its end, or at once when it cannot be shown.
    static void CreateUI(CoinFlight flight, Callback<> callback = {}, WIDGETLAYER layer = WIDGETLAYER::BOARD);

    // Between places in the world, in front of all windows.
    static void CreateUIWorldPosHasEndDelay(const std::string& bufferName, float effectDuration,
                                            float endDelay, Vec2 startPos, Vec2 midPos,
                                            const ObjectRef& endTrans, Callback<> callback);
    static void CreateUIWorldPosHasEndDelay(const std::string& bufferName, float effectDuration,
                                            float endDelay, const ObjectRef& startTrans,
                                            const ObjectRef& midTrans, const ObjectRef& endTrans,
                                            Callback<> callback);
    static void CreateUIWorldPos(const std::string& bufferName, float effectDuration,
                                 const ObjectRef& startTrans, const ObjectRef& endTrans, Callback<> callback);
    static void CreateUIWorldPos(const std::string& bufferName, float effectDuration,
                                 const ObjectRef& startTrans, const ObjectRef& centerTrans,
                                 const ObjectRef& endTrans, Callback<> callback);

protected:
    void UpdateInit() override;
    void UpdateClose() override;
    void SECall() override {}
    void OnRemove() override;

    virtual Routine CoinFactoryProc();
    virtual void FloatCoinLabel(bool _isEnable);  // in front of other windows, and back

    void CreateMainCoin();
    void DestroyMainCoin();
    Routine CoinProc();
    Vec2 CalcCurvePos(float t) const;

private:
    void Place(const ObjectRef& object, Vec2 place) const;
    void ReleaseBuffer();

    CoinFlight flight_;
    bool isReleased_ = false;
    std::int32_t totalCoin_ = 0;  // that are flying
    ObjectRef mainCoin_;          // a pile where the coins begin
    ObjectRef coinLabel_;         // the counter
    ObjectRef lifted_;            // the panel that holds the counter in front
};

}  // namespace Kd521
