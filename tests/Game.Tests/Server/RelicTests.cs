using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Artifacts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Inventory;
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
}
