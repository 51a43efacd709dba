#include "store/UITotalItem.h"

#include "data/Work.h"
#include "data/store/WorkItem.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UITotalItem)

void UITotalItem::Init(const ItemParamData& item) {
    itemData_ = item;
    itemCnt_ = Work::item()->Get(item.id()).count();
}

void UITotalItem::SetItemCount(std::int64_t afterCnt) {
    const bool hasLimit = !itemData_.IsNull() && itemData_.max() >= 0;
    itemCnt_ = hasLimit ? std::min<std::int64_t>(afterCnt, itemData_.max()) : afterCnt;
}

}  // namespace Kd521
