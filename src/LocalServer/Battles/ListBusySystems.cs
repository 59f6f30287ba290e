using System;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Battles;

/// <summary>Where in the galaxy there has been most fighting in the last day.</summary>
[Route("GET /contents/v1/products/orvex/{instance}/activity_tracking/system_battle_activity/top_entities")]
internal sealed class ListBusySystems(Platform platform, Journals journals) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Success(new JsonObject
    {
        ["top_entities"] = new JsonObject
        {
            ["results"] = new JsonArray([.. journals.BusiestSystems(Platform.Clock.Now - TimeSpan.FromDays(1)).Select((busy, place) => new JsonObject
            {
                ["id"] = busy.System.ToString(CultureInfo.InvariantCulture),
                ["score"] = busy.Fights,
                ["position"] = place + 1,
                ["rank"] = place + 1,
            })]),
        },
    });
}
