using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Officers;

/// <summary>How officers rise. They learn at home only.</summary>
internal sealed class Training(Roster roster, Ships ships, ResourceStock stock, ActiveBuffs buffs, Rewards rewards, StaticTables tables, Witnesses witnesses)
{
    private readonly long _notes = tables.Get<StaticSyncResourceConfResponse>().ResourceConfig.OfficerExchangeCurrencyId;
    private readonly Dictionary<int, OfficerIntelRequirementSpec> _prices = tables.Get<StaticSyncOfficerIntelRequirementSpecsResponse>().OfficerIntelRequirementSpecs.ToDictionary();

    private readonly Dictionary<int, OfficerIntelRequirementSpec> _pricesOfPatrons =
        tables.Get<StaticSyncCommanderIntelRequirementSpecsResponse>().CommanderIntelRequirementSpecs.ToDictionary();

    /// <summary>Refused for those who haven't joined or are out.</summary>
    public Recruit AtHome(Player player, long id)
    {
        var officer = roster.Find(player, id);
        if (officer is not { Level: > 0 } || !roster.Specs.ContainsKey(id))
        {
            throw HomeRefused.Unknown();
        }

        return officer.Task != 0 || ships.IsOut(officer.Fleet) ? throw HomeRefused.InUse() : officer;
    }

    public void LevelUp(Player player, long id)
    {
        var officer = AtHome(player, id);
        var spec = roster.Specs[id];
        if (officer.Level >= spec.Ranks[^1].MaxLevel || !(spec.OfficerType == OfficerType.Commander ? _pricesOfPatrons : _prices).TryGetValue(officer.Level + 1, out var price))
        {
            throw HomeRefused.AtItsBest();
        }

        if (officer.Level >= spec.Ranks[officer.Rank - 1].MaxLevel)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        stock.Pay(player, new Dictionary<long, long> { [spec.IntelType > 0 ? spec.IntelType : _notes] = price.Requirements[(int)spec.Rarity] });
        buffs.Change(player, () => roster.Store(player, officer with { Level = officer.Level + 1 }));
        rewards.Give(player, spec.Levels.ElementAtOrDefault(officer.Level)?.Rewards ?? []);
        witnesses.Tell(player.Id, new Feat.Trained(id));
    }

    /// <summary>Raises an officer to the next rank, for which enough of the shards must have been found.</summary>
    public void Promote(Player player, long id)
    {
        var officer = AtHome(player, id);
        var ranks = roster.Specs[id].Ranks;
        if (officer.Rank >= ranks.Count)
        {
            throw HomeRefused.AtItsBest();
        }

        if (officer.Shards < ranks[officer.Rank].ShardsRequired)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        stock.Pay(player, ranks[officer.Rank].Costs.ToDictionary(cost => cost.ResourceId, cost => cost.Value));
        buffs.Change(player, () => roster.Store(player, officer with { Rank = officer.Rank + 1 }));
        witnesses.Tell(player.Id, new Feat.Trained(id));
    }
}
