#pragma once

#include <stdexcept>
#include <string>

namespace engine {

// The base of the program's own exceptions. It remembers where it was thrown, so that a report can say so.
class Exception : public std::runtime_error {
public:
    explicit Exception(const std::string& message);

    const std::string& Trace() const { return trace; }

private:
    std::string trace;
};

// The fixed kinds of misuse and failure that callers tell apart.
struct ArgumentException : Exception { using Exception::Exception; };
struct ArgumentNullException : ArgumentException { using ArgumentException::ArgumentException; };
struct ArgumentOutOfRangeException : ArgumentException { using ArgumentException::ArgumentException; };
struct InvalidOperationException : Exception { using Exception::Exception; };
struct ObjectDisposedException : InvalidOperationException { using InvalidOperationException::InvalidOperationException; };
struct InvalidCastException : Exception { using Exception::Exception; };
struct FormatException : Exception { using Exception::Exception; };
struct OverflowException : Exception { using Exception::Exception; };
struct IndexOutOfRangeException : Exception { using Exception::Exception; };
struct NotSupportedException : Exception { using Exception::Exception; };
struct IOException : Exception { using Exception::Exception; };

// Something was asked of a reference that is null or whose object is destroyed.
struct NullReferenceException : Exception {
    explicit NullReferenceException(const std::string& message, const void* reference = nullptr)
        : Exception(message), reference(reference) {}
    const void* reference;    // the missing reference itself, so that a report can name the field it lies in
};

// The call stack of this moment, a function a line, innermost first. Empty where the platform tells nothing.
std::string StackTrace(int skip = 0);

}  // namespace engine
