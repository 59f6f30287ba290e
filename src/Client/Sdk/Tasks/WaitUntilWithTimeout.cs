/*
 * Keeps a routine waiting until the predicate holds or the deadline has passed. The deadline is
 * fixed on construction, as the game time then plus the seconds allowed.
 */
using System;

namespace Halvane;

/// <summary>Waits for something, but not for ever.</summary>
public class WaitUntilWithTimeout : IWait
{
    readonly IGameTime _gameTime;
    readonly Func<bool> _predicate;
    readonly float _timeout;
    readonly string? _throwExceptionMessage;

    public WaitUntilWithTimeout(IGameTime gameTime, Func<bool> predicate, float maxSeconds) =>
        (_gameTime, _predicate, _timeout) = (gameTime, predicate, gameTime.Now() + maxSeconds);

    /// <summary>Waits so long at most; later it throws.</summary>
    public WaitUntilWithTimeout(Func<bool> predicate, float maxSeconds, string throwExceptionMessage) : this(new GameTime(), predicate, maxSeconds) =>
        _throwExceptionMessage = throwExceptionMessage;

    public bool KeepWaiting
    {
        get
        {
            var now = _gameTime.Now();
            // Made at 100 with 5 seconds, the deadline is 105: at exactly 105 the wait ends
            // quietly, after it this throws if there is a message. Without one the caller must
            // check for itself which of the two ended the wait.
            if (now > _timeout && !string.IsNullOrEmpty(_throwExceptionMessage))
                throw new TimeoutException("Expectation failed: " + _throwExceptionMessage);
            return !_predicate() && now < _timeout;
        }
    }
}
