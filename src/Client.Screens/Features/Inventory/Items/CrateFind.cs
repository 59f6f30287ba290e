using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>Something that may lie in a crate.</summary>
/// <param name="Chance">From 0 to 1.</param>
public sealed record CrateFind(InventoryItem Thing, string Name, double Chance)
{
    /// <summary>The server writes a line for each: its kind, id, amount, chance and name, with tabs between them.</summary>
    /// <param name="text">None for what holds nothing by chance.</param>
    public static List<CrateFind> In(string text, long id)
    {
        var lines = LocaleTextContext.Parse(text, null);
        lines.IdentifierParameters = [id];
        return !LocaleUtilities.HasTranslation(lines) ? [] : [.. LocaleUtilities.Localize(lines, false, false).Split('\n').Select(static line => Read(line.Split('\t'))).OfType<CrateFind>()];
    }

    static CrateFind? Read(string[] line)
    {
        var (id, amount) = (long.Parse(line[1], CultureInfo.InvariantCulture), long.Parse(line[2], CultureInfo.InvariantCulture));
        var thing = id > 0 ? OrvexApp.Service<InventoryService>().GenerateInventoryModel(new ContentItem(line[1], line[0], 0, amount)) : AnyOf(line[0], (Rarity)(-id), amount);
        return thing != null ? new CrateFind(thing, line[4], double.Parse(line[3], CultureInfo.InvariantCulture)) : null;
    }

    /// <summary>Of an officer or a machine only the rarity is known before the crate is open, and of an artifact nothing.</summary>
    static InventoryItem AnyOf(string kind, Rarity rarity, long amount) => kind switch
    {
        "officer_shard" => new(0, InventoryItemType.InventoryOfficerShard) { Officer = new Officer(new OfficerSpec { Rarity = rarity }, 1, 1, default), Count = amount },
        "forbidden_tech_shard" => new(0, InventoryItemType.InventoryForbiddenTechShard) { ForbiddenTech = new ForbiddenTech(new ForbiddenTechSpec { Rarity = rarity }), Count = amount },
        _ => new(0, InventoryItemType.InventoryResource) { Count = amount }
    };
}
