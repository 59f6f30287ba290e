/*
 * Answers a request for events with what the billboard shows for the account in the path, limited
 * to the categories in the query.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Events;

/// <summary>All events of some categories, with how the player stands in them.</summary>
[Route("GET /contents/v1/products/orvex/event/tournament/{home}/{account}")]
[Route("POST /contents/v1/products/orvex/event/tournament/{home}/{account}")]
internal sealed class ListEvents(Platform platform, AccountBook accounts, Billboard billboard) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        // "1,3" gives 1 and 3. A word that isn't a number becomes -1 instead of failing the
        // request, and no words give an empty set.
        var categories = call.Query("category").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out var category) ? category : -1).ToHashSet();
        return Reply.Protobuf(billboard.Show(accounts.Find(call.Path["account"])!, categories));
    }
}
