// Not used by the game so far. Details of a log, gathered under their names and written as one JSON object.
#pragma once

#include "core/JsonConverter.h"
#include "core/JsonText.h"

namespace PjSystem {

class BaseLogDetailStructure {
public:
    // Each detail can be set only once.
    void SetDetail(const std::string& key, auto value) {
        if (detailDic_.ContainsKey(key)) throw ArgumentError("the log has this detail already: " + key);
        detailDic_.Add(key, std::move(value));
    }
    std::string ToJSON() const { return WriteJson(ToJsonValue(detailDic_)); }

private:
    JsonConverter detailDic_;
};

class SceneTransitionDetail : public BaseLogDetailStructure {
public:
    void set_from(const std::string& scene) { SetDetail("from", scene); }
    void set_to(const std::string& scene) { SetDetail("to", scene); }
};

class PressButtonDetail : public BaseLogDetailStructure {
public:
    void set_btnID(const std::string& id) { SetDetail("btnID", id); }
};

}  // namespace PjSystem
