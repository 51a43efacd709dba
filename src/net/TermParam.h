// Spans of time. Setting an end keeps the texts that show it up to date.
#pragma once

#include "core/JsonConverter.h"
#include "core/TimeUtil.h"

namespace Kd521 {

// Ids of terms that the game asks for by name.
class TermName {
public:
    // During this term nothing is sold.
    static constexpr const char* TerminationOfSales = "TERM_PURCHASE_STOP";
};

// The field `end` hides the end() of the base class: the entries are walked through `As<JsonDictionary>()`.
class TermParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, start)
    JSON_FIELD(std::int64_t, end)
    JSON_FIELD(std::string, startStr)
    JSON_FIELD(std::string, endStr)
    JSON_FIELD(std::string, termStr)

protected:
    // Records from the server have no texts, so these are made from the ticks.
    std::string TextOr(const JsonKey& key, std::int64_t ticks) const {
        if (ContainsKey(key) || isEmpty()) return Get<std::string>(key);
        return DateTime(ticks).ToString();
    }
};

// In UTC ticks of 100 nanoseconds.
class NanoTermParam : public TermParam {
public:
    using TermParam::TermParam;

    std::string startStr() const { return TextOr("startStr", start()); }
    std::string endStr() const { return TextOr("endStr", end()); }
    std::string termStr() const {
        const bool isWritten = ContainsKey("termStr") || start() == 0 || end() == 0;
        return isWritten ? TermParam::termStr() : TimeUtil::ToStrHMS(end() - start());
    }

    void set_start(std::int64_t ticks) {
        TermParam::set_start(ticks);
        set_startStr(DateTime(ticks).ToString());
        SetTernmStr();
    }
    void set_end(std::int64_t ticks) {
        TermParam::set_end(ticks);
        set_endStr(DateTime(ticks).ToString());
        SetTernmStr();
    }

private:
    void SetTernmStr() {
        if (start() != 0 && end() != 0) set_termStr(TimeUtil::ToStrHMS(end() - start()));
    }
};

// In Unix milliseconds, as the server gives them. A record without entries is no term at all.
class MiliTermParam : public TermParam {
public:
    using TermParam::TermParam;

    std::int64_t start100Nano() const { return TimeUtil::ToDateTime100Nano(start()); }
    std::int64_t end100Nano() const { return TimeUtil::ToDateTime100Nano(end()); }
    std::string startStr() const { return TextOr("startStr", start100Nano()); }
    std::string endStr() const { return TextOr("endStr", end100Nano()); }

    void set_start(std::int64_t milliseconds) {
        TermParam::set_start(milliseconds);
        set_startStr(DateTime(start100Nano()).ToString());
    }
    void set_end(std::int64_t milliseconds) {
        TermParam::set_end(milliseconds);
        set_endStr(DateTime(end100Nano()).ToString());
    }
};

}  // namespace Kd521
