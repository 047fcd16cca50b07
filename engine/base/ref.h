// Reference-counted objects: nodes, actions, textures, requests and the parameters that screens hand each
// other.
//
// An object starts with a count of 1 and is destroyed inside the call that takes the count to 0. Factories
// return objects that belong to the release pool: they live until the end of the frame unless somebody holds
// them. Hold with RefPtr; a plain pointer is borrowed and good for the call. Main thread only.
#pragma once

#include <cstddef>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>

class Ref {
public:
    Ref() = default;
    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;
    virtual ~Ref();

    void retain() { ++references_; }
    void release();
    // Gives one reference to the release pool, which drops it at the end of the frame.
    void releaseLater();
    unsigned getReferenceCount() const { return references_; }

private:
    template <class T>
    friend class WeakPtr;
    // True while the object lives; made for the first who wants to know.
    const std::shared_ptr<bool>& watch();

    std::shared_ptr<bool> alive_;
    unsigned references_ = 1;
};

// Holds one reference.
template <class T>
class RefPtr {
public:
    RefPtr() = default;
    RefPtr(std::nullptr_t) {}
    RefPtr(T* object) : object_(object) {
        if (object_) object_->retain();
    }
    RefPtr(const RefPtr& other) : RefPtr(other.object_) {}
    RefPtr(RefPtr&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> RefPtr(const RefPtr<U>& other) : RefPtr(other.get()) {}
    ~RefPtr() {
        if (object_) object_->release();
    }
    // The old object may run callbacks while it dies, so it leaves its place first.
    RefPtr& operator=(RefPtr other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    explicit operator bool() const { return object_ != nullptr; }
    bool operator==(const RefPtr& other) const { return object_ == other.object_; }
    bool operator==(const T* other) const { return object_ == other; }

    // Takes over a reference that the caller owns, as after `new`.
    static RefPtr adopt(T* object) {
        RefPtr result;
        result.object_ = object;
        return result;
    }

private:
    T* object_ = nullptr;
};

// Knows an object without holding it: null once it is gone. For functions that may run after what they speak
// of has left the screen:
//     setClickFunction([box = WeakPtr(box)](Widget*) { if (box) box->open(); });
template <class T>
class WeakPtr {
public:
    WeakPtr() = default;
    WeakPtr(T* object) : object_(object), alive_(object ? object->watch() : nullptr) {}

    T* get() const { return alive_ && *alive_ ? object_ : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    T* object_ = nullptr;
    std::shared_ptr<bool> alive_;
};

// Makes an object, runs its `init` and hands it to the release pool; null when `init` answers false.
//     static Gauge* create(int steps) { return makeRef<Gauge>(steps); }   // needs bool Gauge::init(int)
template <class T, class... Args>
T* makeRef(Args&&... args) {
    T* object = new (std::nothrow) T;
    if (!object) return nullptr;
    if (!object->init(std::forward<Args>(args)...)) {
        object->release();
        return nullptr;
    }
    object->releaseLater();
    return object;
}

// Drops at its end what was given to it by releaseLater. Pools nest; the frame loop owns the outermost one.
class ReleasePool {
public:
    ReleasePool();
    ~ReleasePool();
    ReleasePool(const ReleasePool&) = delete;
    ReleasePool& operator=(const ReleasePool&) = delete;

    void empty();

private:
    friend class Ref;
    struct Content;
    std::unique_ptr<Content> content_;
    ReleasePool* outer_;
};
