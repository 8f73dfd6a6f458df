/*
 * Keeps the items and their widgets in two vectors of the same order, so that one index serves
 * both. Insert gets a widget from the pool or the template before it touches either vector, and
 * RemoveAt gives the widget back to the pool or destroys it. Set and SetItems bind the widgets
 * that are there to other items. Widgets are held by Ref: one that other code has destroyed leaves
 * an empty place, and the indices behind it still fit.
 */
#pragma once
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "ui/common/lists/BaseListElement.h"

#include <deque>

namespace torvane {

// An ordered list of items, each shown by a widget made from one template. Each screen derives its own list, which
// fixes T. Indices outside of the list are the caller's mistake.
template <class T>
class BaseList : public Component {
public:
    using Element = BaseListElement<T>;

    // Keeps the widgets of removed items for later ones.
    bool enablePooling = false;
    // Its root has an Element.
    std::shared_ptr<const Template> listElementTemplate;
    // Shows the first item last.
    bool reverseOrder = false;
    MEMBERS(enablePooling, listElementTemplate, reverseOrder)

    Signal<Element&> OnElementClicked;

    void OnCreated() override { Initialize(); }
    void Initialize();

    int Count() const { return static_cast<int>(m_dataList.size()); }
    const T& operator[](int index) const { return m_dataList[At(index)]; }
    void Set(int index, T item);
    auto begin() const { return m_dataList.begin(); }
    auto end() const { return m_dataList.end(); }
    // -1 when it isn't there.
    int IndexOf(const T& item) const {
        // Finds the first of equal items, so Remove takes out just that one when there are
        // duplicates.
        const auto found = std::ranges::find(m_dataList, item);
        return found == m_dataList.end() ? -1 : static_cast<int>(found - m_dataList.begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    // False when there is no widget for it; the list then stays as it was.
    bool Insert(int index, T item);
    bool Add(T item) { return Insert(Count(), std::move(item)); }
    void RemoveAt(int index);
    bool Remove(const T& item);
    void Clear();
    // Shows these in place of all; widgets that are there stay.
    void SetItems(std::vector<T> items);

    // None when other code has destroyed it.
    Element* Widget(int index) const { return m_widgetsList[At(index)].Get(); }
    void RefreshElement(int index) {
        if (Element* widget = Widget(index)) widget->Refresh();
    }
    void UpdateElement(int index) {
        if (Element* widget = Widget(index)) widget->UpdateElement();
    }
    void DisplayElement(int index, bool show) {
        if (Element* widget = Widget(index)) show ? widget->DisplayElement() : widget->HideElement();
    }

protected:
    // Runs on every widget that is taken into use, new or kept, before it has its place.
    virtual void InitializeElement(Element&) {}
    // Runs while the widget still exists and is in its old place in the scene, before it is pooled
    // or destroyed.
    virtual void DestroyElement(Element& element) { element.DestroyElement(); }

private:
    static size_t At(int index) { return static_cast<size_t>(index); }
    Element* CreateElement(int index);
    Element* TakeFromPool();
    Element* MakeElement();
    void RemoveElement(int index);

    std::vector<T> m_dataList;
    std::vector<Ref<Element>> m_widgetsList;
    std::deque<Ref<Element>> m_widgetsPool;
    Ref<SceneObject> m_poolParent;
    Ref<ScrollView> m_scrollRect;
    bool m_initialized = false;
};

template <class T>
void BaseList<T>::Initialize() {
    // CreateElement calls this as well, because items may be added before OnCreated has run; the
    // second call does nothing.
    if (std::exchange(m_initialized, true)) return;
    m_poolParent = Object().GetScene().Create("pool", &Object());
    m_scrollRect = Object().template GetBelow<ScrollView>(SceneObject::Including::Inactive);
}

template <class T>
void BaseList<T>::Set(int index, T item) {
    // The item is copied here and moved into the widget below, as both keep one. The list's copy
    // changes even when the widget is gone.
    m_dataList[At(index)] = item;
    if (Element* widget = Widget(index)) widget->SetData(std::move(item));
}

template <class T>
bool BaseList<T>::Insert(int index, T item) {
    // Comes first, since it is the step that can fail: both vectors are still untouched then.
    Element* widget = CreateElement(index);
    if (!widget) return false;
    widget->SetData(item);
    m_widgetsList.insert(m_widgetsList.begin() + index, widget);
    m_dataList.insert(m_dataList.begin() + index, std::move(item));
    return true;
}

template <class T>
BaseListElement<T>* BaseList<T>::CreateElement(int index) {
    Initialize();
    Element* widget = TakeFromPool();
    if (!widget) widget = MakeElement();
    if (!widget) return nullptr;
    InitializeElement(*widget);

    SceneObject& object = widget->Object();
    auto* content = m_scrollRect ? m_scrollRect->content.Get() : nullptr;
    SceneObject& parent = content ? content->Object() : Object();
    object.SetParent(&parent, SceneObject::Keeping::LocalPose);
    object.SetLocalScale({1, 1, 1});
    // The widget is a child by now, so this is the index of the last place. In reverse order, with
    // three rows there, a new item 0 gets 3 - 0 = 3, the end, and a new item 3 gets 0, the top.
    const int last = static_cast<int>(parent.Children().size()) - 1;
    object.SetSiblingIndex(reverseOrder ? last - index : index);
    if (const auto* own = Object().template Get<Rectangle>(); own && content) {
        // Keeps the content at least as high as the list itself, however few rows there are.
        content->size.y = std::max(content->size.y, own->size.y);
    }
    return widget;
}

template <class T>
BaseListElement<T>* BaseList<T>::TakeFromPool() {
    // The widget that was pooled first comes out first, so rows removed from the front return in
    // their old order. Those destroyed while they waited are dropped on the way.
    while (!m_widgetsPool.empty()) {
        const Ref<Element> widget = m_widgetsPool.front();
        m_widgetsPool.pop_front();
        if (!widget) continue;
        widget->Object().SetActive(true);
        return widget.Get();
    }
    return nullptr;
}

template <class T>
BaseListElement<T>* BaseList<T>::MakeElement() {
    if (!listElementTemplate) return nullptr;
    SceneObject& object = Copy(*listElementTemplate, &Object());
    auto* element = object.template Get<Element>();
    if (!element) {
        Log::Warning(listElementTemplate->Path() + " has no list element at its root");
        Destroy(object);
        return nullptr;
    }
    // Passes the row's clicks on as the list's own. It is added once, when the widget is made, and
    // stays while the widget is pooled, so reuse must not add it again.
    element->OnElementClicked.Add(*this, [this](Element& clicked) { OnElementClicked(clicked); });
    return element;
}

template <class T>
void BaseList<T>::RemoveElement(int index) {
    const Ref<Element> widget = m_widgetsList[At(index)];
    // The place goes even when its widget is already destroyed; otherwise all later widgets would
    // be off by one from their items.
    m_widgetsList.erase(m_widgetsList.begin() + index);
    if (!widget) return;
    DestroyElement(*widget);
    SceneObject& object = widget->Object();
    // Listeners added to the root's button for this use would otherwise still be there, and add
    // up, when the widget serves another item. The row's OnElementClicked isn't touched by this.
    if (auto* button = object.template Get<Button>()) button->RemoveAllListeners();
    if (enablePooling && m_poolParent) {
        m_widgetsPool.push_back(widget);
        object.SetParent(m_poolParent.Get());
        object.SetActive(false);
    } else {
        Destroy(object);
    }
}

template <class T>
void BaseList<T>::RemoveAt(int index) {
    // While DestroyElement runs in here, the item is still in m_dataList but its widget has left
    // m_widgetsList, so an override can't rely on matching indices from this one on.
    RemoveElement(index);
    m_dataList.erase(m_dataList.begin() + index);
}

template <class T>
bool BaseList<T>::Remove(const T& item) {
    const int index = IndexOf(item);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
}

template <class T>
void BaseList<T>::Clear() {
    while (Count() > 0) RemoveAt(0);
}

template <class T>
void BaseList<T>::SetItems(std::vector<T> items) {
    // Surplus rows go from the end, so the others needn't move. From five items to three, rows 4
    // and 3 are removed and 0 to 2 are set anew; from two to three, 0 and 1 are set and one is
    // added.
    const int count = static_cast<int>(items.size());
    while (Count() > count) RemoveAt(Count() - 1);
    for (int i = 0; i < count; ++i) {
        T& item = items[At(i)];
        if (i < Count()) {
            Set(i, std::move(item));
        } else {
            Add(std::move(item));
        }
    }
}

} // namespace torvane
