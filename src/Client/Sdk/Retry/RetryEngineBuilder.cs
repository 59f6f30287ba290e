namespace Halvane;

public class RetryEngineBuilder : IRetryEngineBuilder
{
    RetryEngine _retryEngine = new();

    public IRetryEngineBuilder With(IRetryPolicy retryPolicy)
    {
        _retryEngine = new RetryEngine();
        _retryEngine.SetPolicy(retryPolicy);
        return this;
    }

    public IRetryEngine Build() => _retryEngine;
}
