using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>Takes what the client reports about itself; the log's line of the request is all that stays.</summary>
internal abstract class Sink(Platform platform) : PlatformHandler(platform), IReport
{
    public override int LargestBody => Reports.LargestBody;

    protected sealed override Reply Handle(Call call) => Success();
}
