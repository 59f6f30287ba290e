using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/sessions/{session}/instances/{instance_session}")]
internal sealed class Heartbeat(Platform platform, Sessions sessions) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) =>
        sessions.Player(call.Path["instance_session"]).Master == master ? Success() : throw Refusal.NotYours();
}
