// The player's level, as the server counted it last and as the screens show it.
#pragma once

#include "core/WorkBase.h"
#include "data/store/ActingBuffers.h"
#include "data/store/ItemCategory.h"
#include "data/store/PlayerLevelUpRewardParam.h"
#include "engine/Reactive.h"

namespace Kd521 {

class WorkPlayerLevel : public WorkBase, public ActingBuffers {
public:
    std::int64_t serverExp() const { return serverExp_; }
    std::int64_t serverLevel() const { return serverLevel_; }
    Reactive<std::int64_t>& localExpReactiveProperty() { return localExp_; }
    Reactive<std::int64_t>& localLevelReactiveProperty() { return localLevel_; }

    // As the screens show them: a new level that no window has presented yet does not count.
    std::int64_t ExpNum() const { return serverExp_ - GetExpActingBuffer(); }
    std::int64_t LevelNum() const { return serverLevel_ - GetLevelActingBuffer(); }
    static std::int64_t GetMaxLevel();
    bool IsMaxLevel() const { return LevelNum() >= GetMaxLevel(); }

    // Both do nothing in a game without player levels. With buffers the screens keep showing the old level.
    void SetServerDataOverwrite(std::int64_t exp, std::int64_t level);
    void SetServerDataResistBuffer(std::int64_t exp, std::int64_t level, bool canRegistBuffer);

    // --- the rewards of new levels, held back until their window hands them out ---
    static constexpr const char* GetRewardBufferKey() { return "PlayerLevelUp"; }
    void RegistRewardBuffers(const JsonList<PlayerLevelUpRewardParam>& rewards);
    void ReleaseRewardBuffers();
    // Those of chips, gems and VIP points that are above 0.
    std::vector<std::pair<ItemCategory::ID, std::int64_t>> GetRewardBuffers() const;

    // --- what the client counts ahead of the server, which alone raises levels ---
    static bool IsEnablePlayerLevel();
    void AddLocalExp(std::int64_t exp);
    bool IsLocalPlayerLevelUp() const;
    void SynchronizeServerDataToLocal() { localExp_ = serverExp_, localLevel_ = serverLevel_; }

    // --- a new level that waits for its window ---
    std::int64_t GetExpActingBuffer() const { return GetActingBuffer("exp"); }
    std::int64_t GetLevelActingBuffer() const { return GetActingBuffer("level"); }
    bool HasLevelUpBuffer() const { return GetLevelActingBuffer() != 0; }
    void RegistExpActingBuffer(std::int64_t buffer) { RegistActingBuffer("exp", buffer); }
    void RegistLevelActingBuffer(std::int64_t buffer) { RegistActingBuffer("level", buffer); }
    void ReleaseExpActingBuffer();
    void ReleaseLevelActingBuffer();
    void RegistActingBuffer(const std::string& bufferKey, std::int64_t buffer) override {
        if (buffer > 0) ActingBuffers::RegistActingBuffer(bufferKey, buffer);
    }
    std::int64_t GetTotalActingBuffer() const override { return 0; }  // experience and levels have no sum

    void Init() override;

private:
    std::int64_t serverExp_ = 0;
    std::int64_t serverLevel_ = 1;
    Reactive<std::int64_t> localExp_{0};
    Reactive<std::int64_t> localLevel_{1};
};

}  // namespace Kd521
