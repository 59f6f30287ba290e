using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Google.Protobuf;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Orvex.Game.Tests.Bench;

/// <summary>
/// All that the client knows of its player at this moment. It is read from the fields of the services and of what they hold, so a new kind
/// takes part by itself. What the client adds of its own accord is named at the end.
/// </summary>
internal sealed partial class Possessions
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Each thing's parts by their names, under the way to it.</summary>
    private readonly Dictionary<string, Dictionary<string, string>> _things = [];
    private readonly Queue<(string Name, object Thing)> _next = [];
    private readonly HashSet<object> _seen = new(ReferenceEqualityComparer.Instance);

    public Possessions()
    {
        foreach (var service in Hub.App.Services.Values.Where(static service => !ServicesOfOthers().IsMatch(service.GetType().Name)))
        {
            Describe(service.GetType().Name, service, isPart: false);
        }

        // What several have is told by whoever stands nearer to its service.
        while (_next.TryDequeue(out var next))
        {
            Describe(next.Name, next.Thing, isPart: true);
        }
    }

    /// <summary>Where the client is wrong, with both values. That a thing is there or not counts as a part of whoever holds it.</summary>
    public List<string> Compare(Possessions truth) => _things.Where(thing => truth._things.ContainsKey(thing.Key))
        .SelectMany(thing => Compare(thing.Key, thing.Value, truth._things[thing.Key]))
        .Order(StringComparer.Ordinal).ToList();

    private static IEnumerable<string> Compare(string thing, Dictionary<string, string> client, Dictionary<string, string> server) => client.Keys.Union(server.Keys)
        .Where(part => client.GetValueOrDefault(part, "") != server.GetValueOrDefault(part, ""))
        .Select(part => $"{thing}{part}: client {client.GetValueOrDefault(part, "nothing")}, server {server.GetValueOrDefault(part, "nothing")}");

    /// <param name="isPart">It belongs to something that has an id. What else has one there comes later, in case that a service holds it.</param>
    private void Describe(string name, object thing, bool isPart)
    {
        if (!thing.GetType().IsValueType && !_seen.Add(thing))
        {
            return;
        }

        var parts = _things[name] = [];
        foreach (var field in FieldsOf(thing.GetType()))
        {
            Add(name, "." + field.Name.Split('>')[0].Trim('<', '_'), field.GetValue(thing), parts, isPart);
        }
    }

    private void Add(string name, string part, object? value, Dictionary<string, string> parts, bool isPart)
    {
        if (value is null || OwnWork().IsMatch(part))
        {
            return;
        }

        if (TextOf(value) is { } text)
        {
            parts[part] = text;
        }
        else if (value is IDictionary map)
        {
            foreach (var key in map.Keys)
            {
                Add(name, $"{part}[{TextOf(key) ?? key}]", map[key], parts, isPart);
            }
        }
        else if (value is ICollection || (value is IEnumerable && value.GetType().IsGenericType))
        {
            var isSet = value.GetType().GetInterface("ISet`1") is not null;
            foreach (var (i, item) in ((IEnumerable)value).Cast<object?>().Index())
            {
                // The place in a thing's own list may count, as that of a seat. Boosts only stand in the order in which they came.
                var key = item is null ? null : isSet ? TextOf(item) : isPart && item is not BuffData ? null : IdOf(item);
                Add(name, $"{part}[{key ?? $"{i}"}]", item, parts, isPart);
            }
        }
        else if (IsKnowledge(value.GetType()))
        {
            AddThing(name, part, value, parts, isPart);
        }
    }

    private void AddThing(string name, string part, object thing, Dictionary<string, string> parts, bool isPart)
    {
        var id = IdOf(thing);
        if ((id is not null || part.EndsWith(']')) && !IsNone(thing))
        {
            parts[part] = $"{thing.GetType().Name} {id}".TrimEnd();
        }

        if (id is not null && isPart)
        {
            _next.Enqueue((name + part, thing));
        }
        else
        {
            Describe(name + part, thing, isPart || id is not null);
        }
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type? type) =>
        type is null || type == typeof(object) || type == typeof(GSService) ? [] : type.GetFields(Own).Concat(FieldsOf(type.BaseType));

    private static string? IdOf(object thing) =>
        Array.Find(thing.GetType().GetProperties(), static property => property.Name is "ID" or "Id" or "UserId" or "BundleId")?.GetValue(thing) is { } id and not Enum ? TextOf(id) : null;

    /// <summary>The client makes these also to say that the player has none.</summary>
    private static bool IsNone(object thing) => thing is InventoryItem { Count: 0 } or BuffData { Rank: 0 } or ResearchProject { CurrentLevel: 0 } or ResourceData { Amount: 0 }
        or FleetPlayerData { ID: -1 };

    private static bool IsKnowledge(Type type) => type.Assembly == typeof(GSService).Assembly && type.Namespace?.StartsWith("Vantro.Networking", StringComparison.Ordinal) != true
        && !typeof(Delegate).IsAssignableFrom(type) && !typeof(IGSService).IsAssignableFrom(type) && !Tools().IsMatch(type.Name);

    private static string? TextOf(object value) => value is string or Enum or DateTime or TimeSpan or Guid or Vector2 or Vector3 or ByteString or decimal || value.GetType().IsPrimitive
        ? Convert.ToString(value, CultureInfo.InvariantCulture)
        : null;

    /// <summary>These know how others are, what is the same for everybody, or how the connection is.</summary>
    [GeneratedRegex("""
        ^(Account|AllianceMember|Chat|CloudStorage|Connectivity|Deployment|GameNews|GameWorld|Gateway|Leaderboard|Minigames|Mining|Notifications|PingAverage|PlatformRealtime|
        PlayerStats|Realtime|Scanning|Shop|Spec|System|TerritoryCapture|Translation|UserProfile|WaveDefense)
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex ServicesOfOthers();

    /// <summary>Static tables, clocks, bars and events. A station's place on the map gets another id in each start.</summary>
    [GeneratedRegex("(Spec|Specs|Config|Settings|EventContainer|Observable|ActionDataContainer|ProgressData|TimerDataContext|Snapshot|^StarbaseData|^Cosmetic)$")]
    private static partial Regex Tools();

    /// <summary>What runs with the client's clock, how far it is with asking, what it works out from the tables, and what it fetches only for a screen.</summary>
    [GeneratedRegex("""
        ^\.(PlannedCourse|
        elapsed|remainingTime|last\w*|previous\w*|next(Fetch\w*|Update)|\w+Timer|moduleTicker|clientJobs|resourceProducerJob|ShieldDamage|\w*Attributes\S*\[-6|
        \w*(InProgress|Underway|Running)|needs\w+|hasMissedNews|InitialUpdateComplete|CurrentEligibleFleetsEstimatedCount|activeBuffDataLookup|rtcDisconnectTime|fetchGroups|validHashCache|ContentIdentifiers|notifications|isNew|
        ScoreModifiedTime|CountedAt|ScoreDelta|SkipAnimation|PlayedScanFlash|synthetic\w+|snapshots|reusable\w+|InstanceId|
        \w*stats\w*|supportedStat\w*|upgrade(DataContainer|Duration|Costs)|requiredXp\w*|Buildable\w*|HasReferences|Index|\w*Trees|(Next|Previous)Projects|Outgoing\w*|NextLevel\w*|Buffs|
        artStringId|locaStringId|conditions|actionRequirement|ForbiddenTechSlotsTierRequirement|default\w*|Owned|Stages|Locked|
        TournamentGroupEvents|CategoryShouldRespectPriority|EventIndex|Is(First|Last)EventInBucket|IsCurrentlyActive|ForbiddenTechSlotCosts|rawMissionSpecs|toldHarvest|ShipState|JustUnlocked|Version|
        TargetLocationData|TargetUserProfile|targetData|battleReports|formerAllianceId|officerSkillStrength|MatchingAlliances|search|(events|views)\[16|cached\w*|byRefId|itemTypeTo\w*|node\w*|Inventories\[Stacks|Members|Slogan|LeaderUserId|allianceMemberRanks|localRows|top(Ranks|Player)|\w*Shop(Items|Tier\w*)
        )\b
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex OwnWork();
}
