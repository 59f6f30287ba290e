/*
 * Bundles the callbacks of one request with the way its errors are treated. It only holds them and
 * calls none itself, so whoever answers the request must keep to one outcome and check for null,
 * as each callback may be missing.
 */
namespace Vantro.Networking.Core;

public delegate void OnSuccess<in T>(T item);

/// <summary>
/// The error may be null, so a handler must cope without details.
/// </summary>
public delegate void OnError(GSError? error);

public delegate void OnRetry(int currentRetry, int maxRetry);

/// <summary>Where the outcome of a request goes: to success or to error, once, on the main thread.</summary>
public class CallbackContainer<T>
{
    public CallbackContainer(OnSuccess<T>? success, OnError? error, CallbackErrorHandling callbackErrorHandling, OnRetry? retry = null)
    {
        OnSuccess = success;
        OnError = error;
        CallbackErrorHandling = callbackErrorHandling;
        OnRetry = retry;
    }

    /// <summary>
    /// Leaving out the error handling means HandleError, not NotSpecified.
    /// </summary>
    public CallbackContainer(OnSuccess<T>? success, OnError? error, OnRetry? retry = null)
        : this(success, error, CallbackErrorHandling.HandleError, retry)
    {
    }

    public OnSuccess<T>? OnSuccess { get; set; }
    public OnError? OnError { get; set; }
    public OnRetry? OnRetry { get; set; }
    public CallbackErrorHandling CallbackErrorHandling { get; }
}
