namespace Halvane;

public interface IRetryEngineBuilder
{
    IRetryEngineBuilder With(IRetryPolicy retryPolicy);
    IRetryEngine Build();
}
