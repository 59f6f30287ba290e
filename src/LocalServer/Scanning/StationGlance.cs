using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Scanning;

/// <summary>What everybody sees of a station at once.</summary>
internal sealed class StationGlance(Ships ships, ProfileBook profiles, PeaceShields shields, Starbases starbases, GamePush push)
{
    public const int TargetType = 1;

    public JsonObject Of(Player owner)
    {
        var profile = profiles.Of(owner);
        return new JsonObject
        {
            ["owner_name"] = owner.Name,
            ["owner_alliance_id"] = profile.AllianceId,
            ["owner_level"] = profile.Level,
            ["owner_user_id"] = owner.Id,
            ["owner_id"] = owner.Id,
            ["num_drydocks"] = ships.FleetsOf(owner).Count,
            ["player_shield"] = shields.Of(owner.Id)?.ToJson(),
            ["ceasefire_broken_at"] = null,
            ["target_type"] = TargetType,
        };
    }

    /// <summary>Tells all who look at its system.</summary>
    public void Tell(Player owner) => push.PublishSystem(owner.Instance, starbases.HomeSystem(owner), "station_scan:update", () => Of(owner));
}
