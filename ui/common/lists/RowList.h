#pragma once
#include "engine/base/Format.h"
#include "ui/common/lists/BaseListElement.h"
#include "ui/common/lists/CellGrid.h"

namespace torvane {

// A long list of items in a scroll view, each shown by a widget whose root has a BaseListElement for T. Unlike a
// BaseList it has widgets only for what is in view; all of them are equally high.
template <class T>
class RowList : public CellGrid {
public:
    void SetItems(std::vector<T> items) {
        m_items = std::move(items);
        SetCount(m_items.size());
    }
    const std::vector<T>& Items() const { return m_items; }

protected:
    void ShowCell(SceneObject& widget, size_t index) override {
        widget.SetName(Format("entry_{0}", index));
        widget.Get<BaseListElement<T>>()->SetData(m_items[index]);
    }

private:
    std::vector<T> m_items;
};

} // namespace torvane
