namespace Vantro.Engine.Login.Core;

/// <summary>The player as the device's own gaming service knows them.</summary>
public sealed record SocialUser(string Id, string UserName)
{
    /// <summary>Null where there is no such service, or nobody is signed in.</summary>
    public static SocialUser? Local { get; set; }
}
