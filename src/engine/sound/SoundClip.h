// A sound as it can be played: a name, a length, and its samples once somebody needs them.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace engine {

struct Samples {
    std::int32_t rate = 44'100;
    std::vector<std::int16_t> stereo;  // left and right in turn
};

class SoundClip {
public:
    SoundClip(std::string name, double seconds, std::function<Samples()> render)
        : name_(std::move(name)), seconds_(seconds), render_(std::move(render)) {}

    const std::string& name() const { return name_; }
    double seconds() const { return seconds_; }

    // Takes its time, and may be called on any thread.
    Samples Render() const { return render_(); }

private:
    std::string name_;
    double seconds_;
    std::function<Samples()> render_;
};

}  // namespace engine
