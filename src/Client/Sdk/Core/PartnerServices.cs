using System.Collections;
using System.Text;
using Newtonsoft.Json;

namespace Halvane;

/// <summary>
/// Stands for the client libraries of other companies that a desktop doesn't have: what they would report goes to the place that
/// <see cref="SdkHosts.Partners"/> names, as JSON.
/// </summary>
static class PartnerServices
{
    /// <summary>Returns at once. A report that doesn't arrive is lost. May be called from the main thread only.</summary>
    public static void Post(string service, object report)
    {
        if (SdkHosts.Partners != "" && HalvaneServiceFactory.GetServiceIfExists<IEngineFacade>() is { } facade)
            facade.StartRoutine(Send($"{SdkHosts.Partners}/{service}", Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(report))));
    }

    static IEnumerator Send(string address, byte[] report)
    {
        using var request = HalvaneServiceFactory.GetService<IHalvaneWebRequestFactory>().GetPostWebRequest(address);
        request.SetRequestHeader("Content-Type", "application/json");
        request.uploadData = report;
        yield return request.SendWebRequest();
    }
}
