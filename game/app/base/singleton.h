// A process-wide service. Its pointer is set from the construction of the object to its destruction; before
// and after that it is null, and callers that may run so early test for it.
#pragma once

template <class T>
class TSingleton {
public:
    static inline T* mpInstance = nullptr;
    static T* Instance() { return mpInstance; }

protected:
    // The rest of the object is not built yet, which the sanitizer would complain about.
    __attribute__((no_sanitize("vptr"))) TSingleton() { mpInstance = static_cast<T*>(this); }
    ~TSingleton() {
        if (static_cast<TSingleton*>(mpInstance) == this) mpInstance = nullptr;
    }
    TSingleton(const TSingleton&) = delete;
    TSingleton& operator=(const TSingleton&) = delete;
};
