using System;

namespace Halvane;

public interface IUserIdProvider
{
    void UserIdChanged(string userId);
    event Action<string> OnUserIdChanged;
    string UserId { get; }

    /// <summary>Proves who plays. Never kept on the disk; null before he is signed in.</summary>
    string Session { get; set; }
}
