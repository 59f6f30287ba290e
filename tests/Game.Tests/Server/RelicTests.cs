using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Artifacts;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Research;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>How players come by artifacts.</summary>
public sealed class RelicTests : GameBench
{
    private const long Bench = 901, BenchPieces = 431, ArtifactCrate = 5;

    [Fact]
    public async Task PiecesAreFoundAndNotBought()
    {
        await SignIn();
        await Control("give module 73 5");
        await Control("give resource 1 1000000");
        var player = Host.Get<AccountBook>().People().Single();
        Assert.Throws<Refusal>(() => Host.Get<Laboratory>().Start(player, Bench, 1, atOnce: true));
        Assert.Equal(0, Host.Get<ResearchLevels>().Of(player, Bench));

        await Control($"give resource {BenchPieces} 15");
        Host.Get<Laboratory>().Start(player, Bench, 1, atOnce: false);
        Assert.Equal(1, Host.Get<ResearchLevels>().Of(player, Bench));
    }

    /// <summary>Crates bring pieces only of what isn't whole, and dust in the end.</summary>
    [Fact]
    public async Task CratesBringWhatIsStillOfUse()
    {
        await SignIn();
        var (player, relics) = (Host.Get<AccountBook>().People().Single(), Host.Get<Relics>());
        Assert.Equal(8, Enumerable.Range(0, 500).Select(_ => relics.Draw(relics.LackedBy(player))).Distinct().Count());

        for (var artifact = Bench; artifact < Bench + 7; artifact++)
            await Control($"give research {artifact} 3");
        Assert.Equal([BenchPieces + 7], Enumerable.Range(0, 50).Select(_ => relics.Draw(relics.LackedBy(player))).Distinct());

        // Of many crates opened at once, those after the last piece bring dust, too. A find is six pieces at most.
        Host.Get<Chests>().Unpack(player, [.. Enumerable.Repeat(ArtifactCrate, 200)]);
        Assert.InRange(relics.LackedBy(player)[BenchPieces + 7], -5, 0);
        Assert.Null(relics.Draw(relics.LackedBy(player)));
    }

    /// <summary>So it is with wild machines and recommendations, whoever is whole or has the last rank: what they improve with comes in their place.</summary>
    [Fact]
    public async Task CratesBringPiecesOnlyOfMachinesAndOfficersWhoNeedThem()
    {
        const long MachineCrate = 6, OfficerCrate = 3, Screws = 421, Notes = 411;
        await SignIn();
        var (player, shelf, roster) = (Host.Get<AccountBook>().People().Single(), Host.Get<TechShelf>(), Host.Get<Roster>());
        var common = shelf.OfRarity(Rarity.Common);
        foreach (var tech in common.Skip(1))
            await Control($"give tech {tech}");
        var found = Host.Get<Chests>().Unpack(player, [.. Enumerable.Repeat(MachineCrate, 50)]).SelectMany(static things => things).ToList();
        var pieces = found.FindAll(thing => thing.Type == InventoryItemType.InventoryForbiddenTechShard && common.Contains(thing.Id));
        Assert.Equal([common[0]], pieces.Select(static piece => piece.Id).Distinct());
        Assert.InRange(pieces.Sum(static piece => piece.Amount), shelf.Specs[common[0]].ShardsToUnlock, shelf.Specs[common[0]].ShardsToUnlock + 4);
        Assert.Contains(found, static thing => thing is { Id: Screws, Amount: 20 });

        foreach (var officer in roster.InCrates(Rarity.Common, player))
            roster.GiveShards(player, officer, roster.Specs[officer].Ranks[^1].ShardsRequired);
        found = [.. Host.Get<Chests>().Unpack(player, [.. Enumerable.Repeat(OfficerCrate, 50)]).SelectMany(static things => things)];
        Assert.DoesNotContain(found, thing => thing.Type == InventoryItemType.InventoryOfficerShard && roster.Specs[thing.Id].Rarity == Rarity.Common);
        Assert.Contains(found, static thing => thing is { Id: Notes, Amount: 20 });
    }
}
