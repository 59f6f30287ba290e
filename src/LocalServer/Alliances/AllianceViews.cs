using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Alliances;

/// <summary>Writes alliances and their members into replies, as players may see them.</summary>
internal sealed class AllianceViews(AllianceBook book, AllianceWords words, AccountBook accounts, ProfileBook profiles, ServerClock clock)
{
    // How long an alliance's might is kept: many ask for it all the time, and it hardly changes.
    private static readonly TimeSpan s_mightIsKept = TimeSpan.FromMinutes(1);

    private readonly Dictionary<long, (int Members, ulong Might, DateTime Until)> _might = [];

    public AllianceProfile Profile(Alliance alliance) => new()
    {
        Id = alliance.Id, Name = alliance.Name, Tag = alliance.Tag, Emblem = alliance.Emblem, Public = alliance.IsPublic, Level = alliance.Level, GameworldId = alliance.Instance,
        Metadata = new AllianceMetadata { MemberCount = book.Count(alliance.Id), MilitaryMight = MightOf(alliance) },
    };

    /// <param name="reply">Tells of the alliance.</param>
    /// <param name="alliance">Anybody's.</param>
    /// <param name="reader">Who asks.</param>
    /// <param name="forMember">Whether it is the reader's own.</param>
    public void AddTo(GameReply reply, Alliance alliance, Player reader, bool forMember) => reply.Json["alliance"] = new JsonObject
    {
        ["id"] = alliance.Id,
        ["gameworld_id"] = alliance.Instance,
        ["name"] = alliance.Name,
        ["tag"] = alliance.Tag,
        ["slogan"] = words.In(reader.Language, alliance.Slogan),
        ["announcement"] = forMember ? words.In(reader.Language, alliance.Announcement) : "",
        ["emblem"] = alliance.Emblem.ToString(CultureInfo.InvariantCulture),
        ["public"] = alliance.IsPublic,
        ["level"] = alliance.Level,
        ["member_count"] = book.Count(alliance.Id),
        ["military_might"] = MightOf(alliance),
    };

    /// <summary>Adds the members. What each has given, and when they were last here, is told only among themselves.</summary>
    public void AddMembers(GameReply reply, Alliance alliance, bool forMember)
    {
        var members = book.Members(alliance.Id);
        reply.Json["alliance_members"] = Map(members, member => new JsonObject { ["rank"] = member.Rank, ["created_at"] = WireTime.Write(member.Joined) });
        if (forMember)
        {
            AddPoints(reply, alliance);
            reply.Json["alliance_member_activity"] = Map(members, member => (long)(member.Seen - DateTime.UnixEpoch).TotalSeconds);
        }
    }

    public void AddPoints(GameReply reply, Alliance alliance) =>
        reply.Json["alliance_contributions"] = new JsonObject(book.Points(alliance.Id).Select(giver => KeyValuePair.Create(giver.Player, (JsonNode?)giver.Points)));

    private static JsonObject Map(IEnumerable<Member> members, Func<Member, JsonNode?> value) =>
        new(members.Select(member => KeyValuePair.Create(member.Player, value(member))));

    private ulong MightOf(Alliance alliance)
    {
        var count = book.Count(alliance.Id);
        if (!_might.TryGetValue(alliance.Id, out var known) || known.Members != count || known.Until < clock.Now)
        {
            var sum = book.Members(alliance.Id).Select(member => accounts.Find(member.Player)).OfType<Player>().Aggregate(0UL, (sum, player) => sum + profiles.MightOf(player));
            _might[alliance.Id] = known = (count, sum, clock.Now + s_mightIsKept);
        }

        return known.Might;
    }
}
