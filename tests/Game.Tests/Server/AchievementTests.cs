using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Tournaments;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What players do once in their lives, and what holds it together.</summary>
public sealed class AchievementTests : GameBench
{
    private const int Fine = 200, NothingWon = 1;

    private Player Player => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

    [Fact]
    public async Task EachThatIsTakenBringsItsCategoryOn()
    {
        await SignIn();
        var (book, calendar, entries) = (Host.Get<EventBook>(), Host.Get<Calendar>(), Host.Get<Entries>());
        var whole = book.Find("deeds_pilot")!;
        foreach (var (part, done) in book.All.Where(static plan => plan.Whole == "deeds_pilot").Select(static (part, place) => (part, place + 1)))
        {
            Assert.Equal(NothingWon, await Claim(part.Key));
            await Control($"event {part.Key} points {part.Steps[0].To}");
            Assert.Equal(Fine, await Claim(part.Key));
            Assert.Equal(NothingWon, await Claim(part.Key));
            Assert.Equal(done, entries.Find(Player, whole, calendar.RoundOf(whole, Player)!)!.Points);
        }

        Assert.Equal(Fine, await Claim(whole.Key));
        Assert.Equal(NothingWon, await Claim(whole.Key));
    }

    [Fact]
    public void EachBelongsToACategoryThatIsThere()
    {
        var book = Host.Get<EventBook>();
        var parts = book.All.Where(static plan => plan.Category == EventCategories.FieldTraining).ToList();
        Assert.Equal(3, parts.Select(static part => part.Whole).Distinct().Count());
        Assert.All(parts, part => Assert.Equal(EventCategories.FtCategory, book.Find(part.Whole)?.Category));
    }

    private async Task<int> Claim(string key) =>
        (int)(await Post($"/contents/v1/products/orvex/event/claim_reward/1/{key}?master_session_id={Account["session_id"]}&instance_session_id={Session}",
            session: (string)Account["session_id"]!))["code"]!;
}
