using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.People;

namespace Orvex.LocalServer.Alliances;

/// <summary>content/server/alliances.xml: the alliances of the neighbours whom the server plays. Each neighbour joins one on moving in, and is a member like any other from then on.</summary>
internal sealed class FirstAlliances : INewPlayer
{
    private readonly Cast _cast;
    private readonly AllianceBook _book;
    private readonly AllianceRules _rules;
    private readonly Membership _members;
    private readonly AllianceWorks _works;

    /// <summary>The alliances by the group of their people, with the points that the leader has given and the level of their station.</summary>
    private readonly Dictionary<string, (Alliance Alliance, long Points, int Station)> _all;

    private readonly List<(string Key, int FromLevel)> _invites = [];

    public FirstAlliances(LocalServerOptions options, Cast cast, AllianceBook book, AllianceRules rules, AllianceWords words, Membership members, AllianceWorks works)
    {
        (_cast, _book, _rules, _members, _works) = (cast, book, rules, members, works);
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "alliances.xml"));
        _all = file.Root.Elements("alliance").ToDictionary(element => file.Text(element, "key"), element =>
        {
            if (file.Read<int>(element, "invites_from_level", 0) is > 0 and var level)
            {
                _invites.Add((file.Text(element, "key"), level));
            }

            // Alliances with a name of their own were added later and get their ids when they are founded: players may have founded others before.
            var key = file.Text(element, "key");
            var world = file.Read<int>(element, "world", Player.FirstInstance);
            var (id, name) = element.Attribute("name") == null && cast.Find(key) is var group ? (group.Id, group.Name) : (0, file.Text(element, "name"));
            return (new Alliance(id, world, name, file.Text(element, "tag"), words.SloganOf(key), words.AnnouncementOf(key),
                file.Read<int>(element, "emblem"), file.Read<bool>(element, "public"), file.Read<int>(element, "level")), file.Read<long>(element, "points"), file.Read<int>(element, "station", 0));
        });
        file.Check();
    }

    /// <summary>The alliances of a server that invite players of this level.</summary>
    public IEnumerable<Alliance> InvitingOn(int world, int level) =>
        _invites.Where(invites => level >= invites.FromLevel && _all[invites.Key].Alliance.Instance == world).Select(invites => Find(_all[invites.Key].Alliance)).OfType<Alliance>();

    public void Welcome(Player player)
    {
        if (player.IsPlayedByServer && _cast.All.FirstOrDefault(person => person.Name == player.Name) is { } person && _all.ContainsKey(person.Group))
        {
            TakeIn(player, person.Group, person.Is("leader"));
        }
    }

    /// <param name="player">Whom the server plays.</param>
    /// <param name="key">The alliance's key in the table.</param>
    /// <param name="leads">Whether this neighbour began the alliance.</param>
    public void TakeIn(Player player, string key, bool leads = false)
    {
        var own = _all[key];
        var alliance = Find(own.Alliance) ?? _book.Add(own.Alliance);
        if (leads)
        {
            _members.Enter(player, alliance, _rules.Leader);
            _book.SetPoints(player.Id, own.Points);
            if (own.Station > 0)
            {
                _works.Grow(player, alliance, own.Station);
            }
        }
        else
        {
            // The first members get the higher ranks.
            _members.Enter(player, alliance, _rules.RankAt(_book.Count(alliance.Id) switch { < 3 => 2, < 12 => 3, _ => 4 }));
        }
    }

    /// <summary>Null before its first member comes, and after its last one has gone.</summary>
    private Alliance? Find(Alliance first) => first.Id != 0 ? _book.Find(first.Id) : _book.All(first.Instance).Find(alliance => alliance.Name == first.Name);
}
