using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Officers;

/// <summary>What officers have learnt besides. The traits of one come in their order: the next waits until those before it are at their best.</summary>
internal sealed class Traits : IPlayerState
{
    private readonly Database _database;
    private readonly Roster _roster;
    private readonly Training _training;
    private readonly ResourceStock _stock;
    private readonly Dictionary<long, OfficerToTraitSpec> _specs;

    // Needs the roster first: the client asks the officers that it has got for their traits.
    public Traits(Database database, Roster roster, Training training, ResourceStock stock, StaticTables tables)
    {
        (_database, _roster, _training, _stock) = (database, roster, training, stock);
        _specs = tables.Get<StaticSyncOfficerTraitsResponse>().OfficerTraits.ToDictionary(spec => spec.OfficerId);
        _database.Table("officer_trait (player text, officer int, trait int, level int, primary key (player, officer, trait)) without rowid");
    }

    public void Improve(Player player, long id)
    {
        var officer = _training.AtHome(player, id);
        if (!_specs.TryGetValue(id, out var spec))
        {
            throw HomeRefused.Unknown();
        }

        var levels = _database.All($"select trait, level from officer_trait where player = {player.Id} and officer = {id}", row => (row.GetInt64(0), row.GetInt32(1))).ToDictionary();
        var (trait, gate) = spec.Traits.Zip(spec.TraitProgression).FirstOrDefault(entry => levels.GetValueOrDefault(entry.First.TraitId) < entry.First.CostsPerLevel.Count);
        if (trait == null)
        {
            throw HomeRefused.AtItsBest();
        }

        var level = levels.GetValueOrDefault(trait.TraitId) + 1;
        if (level == 1 && _roster.Specs[id].Ranks[officer.Rank - 1].Rank < gate.RequiredRank)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        _stock.Pay(player, trait.CostsPerLevel[level].Costs.ToDictionary(cost => cost.ResourceId, cost => cost.Value));
        _database.Run($"insert or replace into officer_trait (player, officer, trait, level) values ({player.Id}, {id}, {trait.TraitId}, {level})");
    }

    public int LevelOf(string player, long officer, long trait) =>
        _database.One($"select level from officer_trait where player = {player} and officer = {officer} and trait = {trait}", row => row.GetInt32(0));

    // Adds all traits, always: the client forgets those that are missing.
    public void AddTo(GameReply reply, Player player)
    {
        var answer = new OfficerTraitsResponse();
        foreach (var (officer, trait, level) in _database.All(
            $"select officer, trait, level from officer_trait where player = {player.Id}", row => (row.GetInt64(0), row.GetInt64(1), row.GetInt32(2))))
        {
            if (!answer.ActiveOfficerTraits.TryGetValue(officer, out var traits))
            {
                answer.ActiveOfficerTraits[officer] = traits = new ActiveOfficerTraits { OfficerId = officer };
            }

            traits.ActiveTraits[trait] = new ActiveTrait { TraitId = trait, Level = level };
        }

        reply.AddOwn(EntityGroup.Types.Type.ActiveOfficerTraits, answer);
    }
}
