/*
 * Makes requests with the method set to POST or GET; the caller sends and disposes them.
 */
namespace Halvane;

public class HalvaneWebRequestFactory : IHalvaneWebRequestFactory
{
    public IHalvaneWebRequest GetPostWebRequest(string url) => new HalvaneWebRequest(url, "POST");
    public IHalvaneWebRequest GetWebRequest(string url) => new HalvaneWebRequest(url, "GET");
}
