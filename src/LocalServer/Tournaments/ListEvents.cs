using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.ServerClash;

namespace Orvex.LocalServer.Tournaments;

/// <summary>All events of some categories, with how the player stands in them.</summary>
[Route("GET /contents/v1/products/orvex/event/tournament/{home}/{account}")]
[Route("POST /contents/v1/products/orvex/event/tournament/{home}/{account}")]
internal sealed class ListEvents(Platform platform, AccountBook accounts, Visits visits, Billboard billboard) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var categories = call.Query("category").Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out var category) ? category : -1).ToHashSet();
        var player = accounts.Find(call.Path["account"])!;
        if (categories.Contains((int)EventCategories.ServerClashEvent))
        {
            visits.Prepare(player);
        }

        return Reply.Protobuf(billboard.Show(player, categories));
    }
}
