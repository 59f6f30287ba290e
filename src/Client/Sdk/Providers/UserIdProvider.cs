using System;

namespace Halvane;

/// <summary>Who plays, as the game names them.</summary>
public class UserIdProvider : IUserIdProvider
{
    public const string UserIdPrefKey = "HalvaneProfile.UserId";

    /// <summary>The value itself is kept before anybody else hears of it.</summary>
    public event Action<string?> OnUserIdChanged;

    public UserIdProvider() => OnUserIdChanged = userId => KeptText.Write(UserIdPrefKey, UserId = userId);

    public string? UserId { get; private set; } = KeptText.Read(UserIdPrefKey);

    public string Session { get; set; } = "";

    public void UserIdChanged(string? userId) => OnUserIdChanged.Raise(userId);
}
