using System;
using System.Collections.Generic;

namespace Halvane;

public class RetryPolicy : IRetryPolicy
{
    readonly List<Type> _handledExceptions = new();

    /// <summary>0 for no end.</summary>
    int _maxRetries;
    TimeSpan _baseDelay = TimeSpan.FromSeconds(1);
    TimeSpan _maxDelay = TimeSpan.MaxValue;
    float _scaleFactor = 1;
    double _jitterFactor;
    bool _fastFirst;
    int _exponent;
    TimeSpan[] _sequence = [];
    IBackOffStrategy _backOffStrategy = new LinearBackOffStrategy();
    IRandomGenerator _randomGenerator = new RandomGenerator();

    public void AddRandomNumberGenerator(IRandomGenerator randomGenerator) => _randomGenerator = randomGenerator;
    public void AddMaxRetries(int maxRetries) => _maxRetries = maxRetries;
    public void AddBaseDelay(TimeSpan baseDelay) => _baseDelay = baseDelay;
    public void AddMaxDelay(TimeSpan maxDelay) => _maxDelay = maxDelay;
    public void AddScaleFactor(float scaleFactor) => _scaleFactor = scaleFactor;
    public void AddJitter(double jitterFactor) => _jitterFactor = jitterFactor;
    public void AddFastFirst(bool fastFirst) => _fastFirst = fastFirst;
    public void AddSequence(TimeSpan[] sequence) => _sequence = sequence;
    public void AddExponent(int exponent) => _exponent = exponent;
    public void AddRetryPolicyStrategy(IBackOffStrategy strategy) => _backOffStrategy = strategy;

    public void AddExceptionToHandle(Type exceptionType)
    {
        if (!_handledExceptions.Contains(exceptionType))
            _handledExceptions.Add(exceptionType);
    }

    public ICollection<Type> GetExceptionsToHandle() => _handledExceptions;

    public bool ShouldRetry(int numRetry) => numRetry >= 0 && (_maxRetries == 0 || numRetry < _maxRetries);

    public TimeSpan DelayTime(int numRetry)
    {
        if (numRetry < 0 || numRetry == 0 && _fastFirst)
            return TimeSpan.Zero;

        double ticks = _backOffStrategy.GenerateDelay(numRetry, _baseDelay.Ticks, _sequence, _scaleFactor, _exponent);
        if (_jitterFactor != 0)
            ticks *= 1 + (1 - _randomGenerator.NextDouble()) * _jitterFactor;
        return ticks >= _maxDelay.Ticks ? _maxDelay : new TimeSpan((long)ticks);
    }
}
