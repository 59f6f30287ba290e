using System;

namespace Halvane;

public interface IUserIdProvider
{
    void UserIdChanged(string? userId);
    event Action<string?> OnUserIdChanged;

    /// <summary>Null while nobody is known.</summary>
    string? UserId { get; }

    /// <summary>Proves who plays. Never kept on the disk; empty before the sign-in.</summary>
    string Session { get; set; }
}
