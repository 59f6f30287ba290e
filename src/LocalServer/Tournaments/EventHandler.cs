using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Tournaments;

/// <summary>What a player wants of one event that is on now.</summary>
internal abstract class EventHandler(Platform platform, AccountBook accounts, EventBook book, Calendar calendar) : MemberHandler(platform)
{
    protected sealed override Reply Handle(Call call, string master)
    {
        var player = accounts.PlayersOf(master).Find(player => player.Home.ToString(CultureInfo.InvariantCulture) == call.Path["home"]) ?? throw Refusal.NotYours();
        return book.Find(call.Path["event"]) is { } plan && calendar.RoundOf(plan, player) is { } round ? Handle(call, player, plan, round) : HandleOther(call, player);
    }

    protected abstract Reply Handle(Call call, Player player, EventPlan plan, Round round);

    /// <summary>Refuses, as there is no such event now.</summary>
    protected virtual Reply HandleOther(Call call, Player player) => throw EventRefused.Unknown();
}
