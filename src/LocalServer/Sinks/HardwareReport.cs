using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

[Route("POST /accounts/v1/accounts/{master}/hardware")]
internal sealed class HardwareReport(Platform platform) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Success();
}
