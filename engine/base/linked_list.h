#pragma once

namespace Engine {

// The place of an object in a LinkedList. It leaves the list when it is destroyed.
class Link {
 public:
  Link() = default;
  Link(const Link&) = delete;
  Link& operator=(const Link&) = delete;
  ~Link() { Leave(); }

  void Leave() {
    if (!next_) return;
    previous_->next_ = next_;
    next_->previous_ = previous_;
    previous_ = next_ = nullptr;
  }

 private:
  template <class T>
  friend class LinkedList;

  void JoinBefore(Link& place) {
    Leave();
    next_ = &place;
    previous_ = place.previous_;
    previous_->next_ = this;
    place.previous_ = this;
  }

  Link* previous_ = nullptr;
  Link* next_ = nullptr;
};

// Objects of a class derived from Link, in order, without owning or allocating anything.
// An object is in one list at most and may leave it at any time, also while others walk the list with PopFront.
template <class T>
class LinkedList {
 public:
  LinkedList() { end_.previous_ = end_.next_ = &end_; }
  LinkedList(const LinkedList&) = delete;
  LinkedList& operator=(const LinkedList&) = delete;
  ~LinkedList() {
    while (!IsEmpty()) end_.next_->Leave();
    end_.previous_ = end_.next_ = nullptr;
  }

  bool IsEmpty() const { return end_.next_ == &end_; }
  T* Front() const { return IsEmpty() ? nullptr : static_cast<T*>(end_.next_); }
  T* Back() const { return IsEmpty() ? nullptr : static_cast<T*>(end_.previous_); }
  T* After(const T& item) const { return item.next_ == &end_ ? nullptr : static_cast<T*>(item.next_); }

  void Add(T& item) { item.JoinBefore(end_); }

  T* PopFront() {
    T* first = Front();
    if (first) first->Leave();
    return first;
  }

  // Appends all that the other list holds and leaves it empty.
  void Take(LinkedList& other) {
    while (T* item = other.PopFront()) Add(*item);
  }

 private:
  Link end_;  // closes the ring
};

}  // namespace Engine
