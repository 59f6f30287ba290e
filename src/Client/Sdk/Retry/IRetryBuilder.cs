using System;

namespace Halvane;

public interface IRetryBuilder
{
    IRetryBuilder Handle(Type exceptionType);
    IRetryBuilder WithMaxRetries(int maxRetries);
    IRetryBuilder WithBaseDelay(TimeSpan baseDelay);
    IRetryBuilder WithMaxDelay(TimeSpan maxDelay);
    IRetryBuilder WithScaleFactor(float scaleFactor);
    IRetryBuilder WithJitter(double jitterFactor);
    IRetryBuilder WithFastFirst(bool fastFirst);
    IRetryBuilder WithSequence(TimeSpan[] sequence);
    IRetryBuilder WithExponent(int exponent);
    IRetryBuilder WithRetryPolicyStrategy(BackOffStrategies strategy);
    IRetryPolicy Build();
}
