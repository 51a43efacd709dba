// A sound as it can be played: a name, a length, and its samples once somebody needs them.
#pragma once

#include <cstdint>
#include <functional>
#include <stop_token>
#include <string>
#include <vector>

namespace engine {

struct Samples {
    std::int32_t rate = 44'100;
    std::vector<std::int16_t> stereo;  // left and right in turn
};

class SoundClip {
public:
    SoundClip(std::string name, double seconds, std::function<Samples(std::stop_token)> render)
        : name_(std::move(name)), seconds_(seconds), render_(std::move(render)) {}

    const std::string& name() const { return name_; }
    double seconds() const { return seconds_; }

    // Takes its time, and may be called on any thread. Once the samples are no longer wanted, it can end
    // early.
    Samples Render(std::stop_token unwanted = {}) const { return render_(std::move(unwanted)); }

private:
    std::string name_;
    double seconds_;
    std::function<Samples(std::stop_token)> render_;
};

}  // namespace engine
