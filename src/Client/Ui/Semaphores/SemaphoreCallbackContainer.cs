/*
 * Wraps the two callbacks of a request so that either answer also clears the semaphore raised for
 * it. The wrappers read the stored pair only when the answer comes, so RaiseSemaphore may be
 * called after construction.
 */
namespace Vantro.Client.UI;

/// <summary>Callbacks of a request that hold a semaphore until it is answered.</summary>
public class SemaphoreCallbackContainer<T> : CallbackContainer<T>
{
    const int DefaultTimeout = -1;

    int _semaphoreCategory;
    long _semaphoreIdentifier;

    /// <summary>
    /// The base gets nulls because the wrappers call Clear on this instance, which a base
    /// initializer can't refer to.
    /// </summary>
    public SemaphoreCallbackContainer(OnSuccess<T>? success, OnError? error) : base(null, null, CallbackErrorHandling.HandleError)
    {
        OnSuccess = result =>
        {
            try
            {
                success?.Invoke(result);
            }
            finally
            {
                // In a finally, so that a callback that throws doesn't leave the buttons locked.
                // It comes after the callback, which therefore still runs under the lock.
                Clear();
            }
        };
        OnError = fault =>
        {
            try
            {
                error?.Invoke(fault);
            }
            finally
            {
                Clear();
            }
        };
    }

    public SemaphoreCallbackContainer(OnSuccess<T>? success, OnError? error, int category, long identifier) : this(success, error) =>
        RaiseSemaphore(category, identifier);

    public int SemaphoreCategory => _semaphoreCategory;
    public long SemaphoreIdentifier => _semaphoreIdentifier;

    /// <summary>
    /// Only the pair (0, 0) means none; (0, 5) and (5, 0) both count.
    /// </summary>
    bool HasSemaphore => _semaphoreCategory != 0 || _semaphoreIdentifier != 0;

    /// <summary>
    /// Holds one pair: a second call replaces the first, which Clear then no longer reaches.
    /// </summary>
    public void RaiseSemaphore(int category, long identifier)
    {
        (_semaphoreCategory, _semaphoreIdentifier) = (category, identifier);
        if (HasSemaphore)
            SemaphoreManager.RaiseSemaphore(category, identifier, DefaultTimeout);
    }

    void Clear()
    {
        // Clears the exact pair. With identifier 0 that is the lock of the whole category, not the
        // single ones in it. If the semaphore has already timed out, nothing is found.
        if (HasSemaphore)
            SemaphoreManager.ClearSemaphore(_semaphoreCategory, _semaphoreIdentifier);
    }
}
