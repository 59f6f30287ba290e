using System;

namespace Halvane;

/// <summary>Puts a policy together. Later calls still change one that was handed out.</summary>
public class RetryBuilder : IRetryBuilder
{
    readonly RetryPolicy _retryPolicy = new();

    public RetryBuilder(IRandomGenerator randomGenerator) => _retryPolicy.AddRandomNumberGenerator(randomGenerator);

    public IRetryBuilder Handle(Type exceptionType) => Do(policy => policy.AddExceptionToHandle(exceptionType));
    public IRetryBuilder WithMaxRetries(int maxRetries) => Do(policy => policy.AddMaxRetries(maxRetries));
    public IRetryBuilder WithBaseDelay(TimeSpan baseDelay) => Do(policy => policy.AddBaseDelay(baseDelay));
    public IRetryBuilder WithMaxDelay(TimeSpan maxDelay) => Do(policy => policy.AddMaxDelay(maxDelay));
    public IRetryBuilder WithScaleFactor(float scaleFactor) => Do(policy => policy.AddScaleFactor(scaleFactor));
    public IRetryBuilder WithJitter(double jitterFactor) => Do(policy => policy.AddJitter(jitterFactor));
    public IRetryBuilder WithFastFirst(bool fastFirst) => Do(policy => policy.AddFastFirst(fastFirst));
    public IRetryBuilder WithSequence(TimeSpan[] sequence) => Do(policy => policy.AddSequence(sequence));
    public IRetryBuilder WithExponent(int exponent) => Do(policy => policy.AddExponent(exponent));

    /// <summary>An unknown one changes nothing.</summary>
    public IRetryBuilder WithRetryPolicyStrategy(BackOffStrategies strategy) => Do(policy =>
    {
        IBackOffStrategy? made = strategy switch
        {
            BackOffStrategies.Exponential => new ExponentialBackOffStrategy(),
            BackOffStrategies.Fixed => new FixedBackOffStrategy(),
            BackOffStrategies.Polinomial => new PolinomialBackOffStrategy(),
            BackOffStrategies.Linear => new LinearBackOffStrategy(),
            _ => null
        };
        if (made != null)
            policy.AddRetryPolicyStrategy(made);
    });

    public IRetryPolicy Build() => _retryPolicy;

    IRetryBuilder Do(Action<RetryPolicy> change)
    {
        change(_retryPolicy);
        return this;
    }
}
