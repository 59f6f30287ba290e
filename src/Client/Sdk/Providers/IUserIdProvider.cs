/*
 * Pairs the current user id with its change and an event.
 */
using System;

namespace Halvane;

public interface IUserIdProvider
{
    void UserIdChanged(string userId);
    event Action<string> OnUserIdChanged;
    string UserId { get; }
}
