using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;

namespace Orvex.LocalServer.Control;

/// <summary>Parts of a ship's plan.</summary>
internal sealed class GivePlan(Plans plans) : Gift
{
    private const long Plenty = 1000;

    public override string Usage => "plan SHIP PARTS";

    public override void Hand(Player player, ReadOnlySpan<string> words) =>
        plans.Give(player, long.Parse(words[0], CultureInfo.InvariantCulture), long.Parse(words[1], NumberStyles.None, CultureInfo.InvariantCulture));

    public override void HandAll(Player player) => plans.Of(player).ForEach(plan => plans.Give(player, plan.Id, Plenty));
}
