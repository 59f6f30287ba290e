namespace Orvex.LocalServer.Http;

/// <summary>A platform request of somebody who is signed in.</summary>
internal abstract class MemberHandler(Platform platform) : PlatformHandler(platform)
{
    public sealed override string SessionOf(Call call) => Platform.SessionOf(call);

    public sealed override void Admit(Call call)
    {
        base.Admit(call);
        Platform.Member(call);
    }

    protected sealed override Reply Handle(Call call) => Handle(call, Platform.Member(call));

    /// <param name="call">The request. A {master} or {account} in its path is the member's own.</param>
    /// <param name="master">The member's master account.</param>
    protected abstract Reply Handle(Call call, string master);
}
