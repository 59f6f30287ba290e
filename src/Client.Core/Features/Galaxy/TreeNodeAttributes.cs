/*
 * Reads the text attributes of one node into typed properties. The constructor and the node's
 * Attributes setter both run Update, which reads each key anew through Text, Flag, Number or
 * ParseFloat. Properties are therefore a snapshot: a change made inside the dictionary shows only
 * after another Update, which also overwrites whatever was set on a property by hand.
 */
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.OrvexServer.Models;

/// <summary>The attributes of a node, which travel as text, in their own types. One that is missing is empty, absent or false.</summary>
public class TreeNodeAttributes : IObjectViewerInfo
{
    public const string TypeKey = "type";
    public const string NameKey = "name";
    public const string ScaleKey = "scale";
    public const string SlotsIdKey = "slots_id";
    public const string TranslationIdKey = "trans_id";
    public const string MissionsAvailableKey = "missions_available";
    public const string PvpKey = "pvp";
    public const string MineableKey = "mineable";
    public const string BackdropIdKey = "b_asset_id";
    public const string VisualIdKey = "u_asset_id";
    public const string VariationIndexKey = "b_variationIndex";
    public const string CardIdKey = "asset_id";
    public const string NonInteractiveKey = "non_interactive";
    public const string TerritoryEmbassyKey = "territory_hub";
    public const string OwnerExclusiveMineKey = "territory_owner_exclusive";
    public const string HarvestingResourceIdKey = "harvesting_resource_id";
    public const string SpawnTagKey = "spawn_tag";
    public const string MultiTargetArmadaIdKey = "multi_target_armada_id";
    public const string DockingPointTypeKey = "docking_point_type";

    readonly TreeNode _node;

    public TreeNodeAttributes(TreeNode node)
    {
        _node = node;
        Update();
    }

    public string? Type { get; set; }
    public string? Name { get; set; }
    public float? Scale { get; set; }

    /// <summary>Names the layout of the places for stations.</summary>
    public int? SlotsId { get; set; }

    /// <summary>Names the text that the node is called by, where it has a name of its own.</summary>
    public long? TranslationId { get; set; }

    public bool MissionsAvailable { get; set; }
    public bool Pvp { get; set; }
    public bool Mineable { get; set; }
    public bool NonInteractive { get; set; }
    public bool TerritoryEmbassy { get; set; }
    public int? BackdropId { get; set; }
    public int? VisualId { get; set; }
    public int? VariationIndex { get; set; }
    public long? CardAssetId { get; set; }
    public bool TerritoryOwnerExclusiveMine { get; set; }
    public DockPointType? DockingPointType { get; set; }
    public long? HarvestingResourceId { get; set; }
    public string? SpawnTag { get; set; }
    public long? MultiTargetArmadaId { get; set; }

    /// <summary>
    /// Type is null on a node without attributes and empty when only this key is missing; both
    /// count as having none.
    /// </summary>
    public bool HasType => !string.IsNullOrEmpty(Type);
    public bool HasName => !string.IsNullOrEmpty(Name);

    /// <summary>
    /// Assigns all properties, also those whose key has gone, so nothing is left over from the
    /// attributes before.
    /// </summary>
    public void Update()
    {
        Type = Text(TypeKey);
        Name = Text(NameKey);
        // A missing or empty scale gives null, whereas text that is no number gives 0. Callers can
        // thus tell "not set" from "set to something unreadable".
        Scale = Text(ScaleKey) is { Length: > 0 } scale ? ParseFloat(scale) : null;
        SlotsId = (int?)Number(SlotsIdKey);
        TranslationId = Number(TranslationIdKey);
        MissionsAvailable = Flag(MissionsAvailableKey);
        Pvp = Flag(PvpKey);
        Mineable = Flag(MineableKey);
        BackdropId = (int?)Number(BackdropIdKey);
        VisualId = (int?)Number(VisualIdKey);
        VariationIndex = (int?)Number(VariationIndexKey);
        CardAssetId = Number(CardIdKey);
        NonInteractive = Flag(NonInteractiveKey);
        TerritoryEmbassy = Flag(TerritoryEmbassyKey);
        TerritoryOwnerExclusiveMine = Flag(OwnerExclusiveMineKey);
        HarvestingResourceId = Number(HarvestingResourceIdKey);
        SpawnTag = Text(SpawnTagKey);
        MultiTargetArmadaId = Number(MultiTargetArmadaIdKey);
        // The cast takes over the number as it is and doesn't check that DockPointType has a
        // member for it.
        DockingPointType = (DockPointType?)Number(DockingPointTypeKey);
    }

    /// <summary>Null without any attributes, empty when this one is missing.</summary>
    string? Text(string key) => _node.Attributes is { Count: > 0 } attributes ? attributes.GetValueOrDefault(key, "") : null;

    /// <summary>
    /// TryParse takes "true" in upper or lower case and fails on null, on empty text and on
    /// numbers, so "1" is false just like a missing key.
    /// </summary>
    bool Flag(string key) => bool.TryParse(Text(key), out bool flag) && flag;

    /// <summary>What is no number counts as 0.</summary>
    long? Number(string key)
    {
        // Null and empty text both end here, so a missing key gives null: "42" becomes 42, ""
        // becomes null, and "abc" or "1.5" go on to the next line and become 0.
        if (Text(key) is not { Length: > 0 } text)
            return null;
        return long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;
    }

    /// <summary>
    /// The invariant culture keeps the player's language out of it: "1.5" is one and a half
    /// everywhere, and "1,5" is no number and gives 0.
    /// </summary>
    static float ParseFloat(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : 0;
}
