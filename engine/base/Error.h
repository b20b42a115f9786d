#pragma once

#include <stdexcept>
#include <string>

namespace engine {

// The base of the program's own exceptions. Trace() returns the call stack of the place that threw the exception.
class Exception : public std::runtime_error {
public:
    explicit Exception(const std::string& message);

    const std::string& Trace() const { return trace; }

private:
    std::string trace;
};

// The kinds of errors that callers distinguish.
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

// Thrown if a reference is null, its object is destroyed, or a required asset or method does not exist.
struct NullReferenceException : Exception {
    explicit NullReferenceException(const std::string& message, const void* reference = nullptr)
        : Exception(message), reference(reference) {}
    // Address of the Ref (see world/Ref.h) that was null or destroyed, so that the log can name the field. Null if the error
    // has another cause.
    const void* reference;
};

// Returns the current call stack, one function per line, innermost first, without the first `skip` functions.
std::string StackTrace(int skip = 0);

}  // namespace engine
