using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.Leaderboards;

/// <summary>content/server/leaderboards.xml, and who stands where in these lists.</summary>
internal sealed class Rankings
{
    private readonly Dictionary<string, Leaderboard> _lists;
    private readonly Deeds _deeds;
    private readonly AccountBook _accounts;
    private readonly AllianceBook _alliances;
    private readonly ProfileBook _profiles;

    public Rankings(LocalServerOptions options, Deeds deeds, AccountBook accounts, AllianceBook alliances, ProfileBook profiles)
    {
        (_deeds, _accounts, _alliances, _profiles) = (deeds, accounts, alliances, profiles);
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "leaderboards.xml"));
        var lists = file.Root.Elements("leaderboard").Select(line => new Leaderboard(
            file.Text(line, "key"), file.Text(line, "group"), file.Text(line, "counts"), file.Read<bool>(line, "always", false), file.Read<bool>(line, "alliances", false))).ToList();
        file.Check();
        _lists = lists.ToDictionary(static list => list.Key);
    }

    public IEnumerable<Leaderboard> All => _lists.Values;

    public Leaderboard? Find(string key) => _lists.GetValueOrDefault(key);

    /// <summary>Who belongs to a server, and to which alliance there. Whoever wants several lists reads it once.</summary>
    public Census Count(int instance) => new(
        instance,
        _accounts.All().Where(player => player.Home == instance).ToDictionary(static player => player.Id),
        _alliances.All(instance).SelectMany(alliance => _alliances.Members(alliance.Id)).ToDictionary(static member => member.Player, static member => member.Alliance));

    /// <summary>Everybody on a server who has done anything, the best first.</summary>
    public List<Standing> Of(Leaderboard list, Census census)
    {
        var people = PeopleOf(list, census);
        return Rank(!list.IsForAlliances ? people : people.Where(row => census.Members.ContainsKey(row.Id)).GroupBy(row => census.Members[row.Id])
            .Select(static row => (row.Key.ToString(CultureInfo.InvariantCulture), row.Sum(static member => member.Now), row.Sum(static member => member.Before))), census.Instance);
    }

    /// <summary>The members of one alliance among themselves.</summary>
    public List<Standing> MembersOf(Leaderboard list, int instance, long alliance)
    {
        var census = Count(instance);
        return Rank(PeopleOf(list, census).Where(row => census.Members.GetValueOrDefault(row.Id) == alliance), instance);
    }

    /// <summary>The row of a player, or of the player's alliance. Whoever has done nothing has no place.</summary>
    public Standing RowOf(Player player, Leaderboard list, List<Standing> rows)
    {
        var id = list.IsForAlliances ? _alliances.MemberAt(player.Id)?.Alliance.ToString(CultureInfo.InvariantCulture) ?? "" : player.Id;
        return rows.Find(row => row.Id == id) ?? new Standing(id, player.Home, 0, 0);
    }

    private static List<Standing> Rank(IEnumerable<(string Id, long Now, long Before)> rows, int instance)
    {
        var all = rows.ToList();
        var before = Order(all.Select(static row => (row.Id, row.Before))).Select(static (row, place) => (row.Id, place)).ToDictionary();
        return [.. Order(all.Select(static row => (row.Id, row.Now))).Select((row, place) => new Standing(row.Id, instance, place + 1, row.Amount)
        {
            Risen = before.TryGetValue(row.Id, out var old) ? old - place : 0,
        })];

        static IEnumerable<(string Id, long Amount)> Order(IEnumerable<(string Id, long Amount)> rows) =>
            rows.Where(static row => row.Amount > 0).OrderByDescending(static row => row.Amount).ThenBy(static row => row.Id, StringComparer.Ordinal);
    }

    /// <summary>How much each has done, and how much it was when the day began.</summary>
    private IEnumerable<(string Id, long Now, long Before)> PeopleOf(Leaderboard list, Census census)
    {
        if (list.Deed == Deeds.Might && !census.IsMeasured)
        {
            census.IsMeasured = true;
            // Those whom the server plays are measured when they grow.
            var might = _profiles.Might();
            _deeds.Measure(census.People.Values.Where(static player => !player.IsPlayedByServer).Select(player => (player.Id, might.GetValueOrDefault(player.Id))), Deeds.Might);
        }

        return _deeds.All(list.Deed, isOfMonth: !list.IsAlways).Where(row => census.People.ContainsKey(row.Player));
    }

    internal sealed record Census(int Instance, IReadOnlyDictionary<string, Player> People, IReadOnlyDictionary<string, long> Members)
    {
        /// <summary>How strong everybody is stands among the deeds.</summary>
        public bool IsMeasured { get; set; }
    }
}
