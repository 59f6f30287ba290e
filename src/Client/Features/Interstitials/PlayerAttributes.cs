using System;
using System.Collections.Generic;
using System.Linq;
using Halvane;
using Vantro.Client.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Interstitial;

/// <summary>What the rules of messages may ask about the player: «User:level >= 6». Null before the game knows it.</summary>
public sealed class PlayerAttributes : IAttributesProvider
{
    readonly Dictionary<string, Func<object?>> _attributes = new()
    {
        ["level"] = static () => UserProfileManager.Instance.GetLocalUserProfile()?.Level,
        ["alliance"] = static () => UserProfileManager.Instance.GetLocalUserProfile() is null ? null : AllianceManager.Instance.IsLocalPlayerPartOfAlliance()
    };

    public object Get(string key) => _attributes.GetValueOrDefault(key)?.Invoke()!;

    public Dictionary<string, object> GetAllAttributes() => _attributes.Keys.ToDictionary(static key => key, Get);
}
