using System;

namespace Vantro.Engine.Login.Platforms;

/// <summary>The games service of a phone, as the game calls it. A desktop has none, so nothing that needs it is offered there.</summary>
public abstract class GamesService
{
    public static GamesService? Active { get; set; }

    /// <summary>Signs the phone's owner in, who is <see cref="SocialUser.Local"/> then. The text says why it failed.</summary>
    public abstract void Authenticate(Action<bool, string> onResult);

    /// <summary>A code with which the account server asks the service who this is; empty when there is none.</summary>
    public abstract void GetAnotherServerAuthCode(Action<string> onReceived);

    public abstract void SignOut();
}
