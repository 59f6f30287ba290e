using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Interstitial;

/// <summary>What the rules of messages may ask about the player: «User:level >= 6». Null before the game knows it.</summary>
public sealed class PlayerAttributes : IAttributesProvider
{
    readonly Dictionary<string, Func<UserProfile, object>> _attributes = new()
    {
        ["level"] = static profile => profile.Level,
        ["alliance"] = static _ => LocalPlayer.HasAlliance
    };

    UserProfile? _profile;

    public PlayerAttributes() => UserProfileService.OnAboutToSetLocalProfile += profile => _profile = profile;

    public object? Get(string key) => _profile != null && _attributes.TryGetValue(key, out var attribute) ? attribute(_profile) : null;

    public Dictionary<string, object?> GetAllAttributes() => _attributes.Keys.ToDictionary(static key => key, Get);
}
