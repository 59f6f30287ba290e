using System;
using System.Collections.Generic;
using Orvex.LocalServer.Inventory;

namespace Orvex.LocalServer.Shop;

/// <summary>Something for sale, as content/server/offers.xml has it.</summary>
internal sealed record Offer(long Id, string Category)
{
    /// <summary>The offer's place in its category.</summary>
    public int Order { get; init; }

    public long Bucket { get; init; }

    /// <summary>The picture's name in content/resources/Inventory/Pictures.xml.</summary>
    public required string Picture { get; init; }

    /// <summary>Shown in gold.</summary>
    public bool IsSpecial { get; init; }

    /// <summary>What it brings flies to its place at once, without a screen of its own.</summary>
    public bool FliesOut { get; init; }

    /// <summary>What one gets, but for what lies in <see cref="Crate"/>.</summary>
    public required IReadOnlyList<Find> Goods { get; init; }

    /// <summary>A kind of chest whose content is drawn when it is bought; 0 for none.</summary>
    public long Crate { get; init; }

    /// <summary>The prices, by how many one buys at once.</summary>
    public required IReadOnlyList<(uint Quantity, long Resource, long Amount)> Prices { get; init; }

    /// <summary>The price of one holds for as many as one likes.</summary>
    public bool AnyQuantity { get; init; }

    /// <summary>How often a player can have it; 0 for no limit.</summary>
    public int Limit { get; init; }

    /// <summary>How long after the first one the limit begins anew; zero for never.</summary>
    public TimeSpan Every { get; init; }

    /// <summary>The first time that it is on sale; it is always when <see cref="Lasts"/> is zero.</summary>
    public DateTime Opens { get; init; }

    public TimeSpan Lasts { get; init; }

    /// <summary>The time from one opening to the next; zero when there is one only.</summary>
    public TimeSpan Again { get; init; }

    /// <summary>How long after their first day players see it; zero for all players.</summary>
    public TimeSpan Newcomers { get; init; }

    /// <summary>Which faction has to think how well of the player.</summary>
    public (long Faction, int Tier)? Standing { get; init; }

    /// <summary>Whoever is in no alliance doesn't see it.</summary>
    public bool IsForMembers { get; init; }

    /// <summary>The tier of loyalty that it takes; 0 for none.</summary>
    public int Loyalty { get; init; }

    /// <summary>The player's own level from which on they see it.</summary>
    public int Level { get; init; }

    /// <summary>The level of Operations from which on players see it.</summary>
    public int Operations { get; init; }

    /// <summary>The level of the refinery from which on players see it.</summary>
    public int Refinery { get; init; }

    /// <summary>Players see it before they have a refinery, but there it is made.</summary>
    public bool IsRefined => Category.StartsWith("refining_", StringComparison.Ordinal);

    /// <summary>The offer that players no longer see as soon as they see this one; 0 for none.</summary>
    public long InsteadOf { get; init; }

    /// <summary>The offer that brings this one too, as often as it says, until its own limit begins anew; 0 for none.</summary>
    public long PartOf { get; init; }

    /// <summary>The event whose prizes the player has to have reached, all of them; "" for none.</summary>
    public string After { get; init; } = "";

    /// <summary>The event whose prizes the player must not have reached yet.</summary>
    public string Until { get; init; } = "";
}
