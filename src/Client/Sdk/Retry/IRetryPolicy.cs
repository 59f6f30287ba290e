using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>How often something is tried again, and how long to wait before.</summary>
public interface IRetryPolicy
{
    void AddRandomNumberGenerator(IRandomGenerator randomGenerator);
    void AddExceptionToHandle(Type exceptionType);
    void AddMaxRetries(int maxRetries);
    void AddBaseDelay(TimeSpan baseDelay);
    void AddMaxDelay(TimeSpan maxDelay);
    void AddScaleFactor(float scaleFactor);
    void AddJitter(double jitterFactor);
    void AddFastFirst(bool fastFirst);
    void AddSequence(TimeSpan[] sequence);
    void AddExponent(int exponent);
    void AddRetryPolicyStrategy(IBackOffStrategy strategy);
    ICollection<Type> GetExceptionsToHandle();

    /// <param name="numRetry">The failed attempt, from 0.</param>
    bool ShouldRetry(int numRetry);

    /// <inheritdoc cref="ShouldRetry"/>
    TimeSpan DelayTime(int numRetry);
}
