/*
 * Lets callers obtain requests without naming the class behind them.
 */
namespace Halvane;

public interface IHalvaneWebRequestFactory
{
    IHalvaneWebRequest GetPostWebRequest(string url);
    IHalvaneWebRequest GetWebRequest(string url);
}
