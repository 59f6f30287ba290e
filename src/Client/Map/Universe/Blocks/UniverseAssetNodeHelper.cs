using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.Universe;

/// <summary>Reads what the server says about the looks of a node.</summary>
public static class UniverseAssetNodeHelper
{
    static readonly KeyValuePair<string, object>[] Nothing = [];

    /// <summary>The attributes with a prefix, each as an integer, a float or a text, whichever it is first.</summary>
    /// <param name="type">One of the two prefixes of <see cref="BuildingBlock"/>.</param>
    /// <param name="usingDefault">Another asset is shown than the one that they were made for, so there are none.</param>
    public static KeyValuePair<string, object>[] GetUniverseAssetAttributeKVP(TreeNode? treeNode, string type, bool usingDefault)
    {
        if (treeNode?.Attributes == null || usingDefault || type is not (BuildingBlock.ExportPrefix or BuildingBlock.ExportPrefixBG))
            return Nothing;

        var found = new List<KeyValuePair<string, object>>();
        foreach (var (key, text) in treeNode.Attributes)
        {
            if (key.StartsWith(type, StringComparison.Ordinal))
                found.Add(new(key, ValueOf(text)));
        }

        return found.ToArray();
    }

    public static KeyValuePair<string, object>[] GetUniverseAssetAttributeKVP(NodeSystem? nodeSystem, string type, bool usingDefault) =>
        GetUniverseAssetAttributeKVP(nodeSystem?.NodeData, type, usingDefault);

    /// <summary>Null where the node says nothing, or no number.</summary>
    public static float? NumberOf(TreeNode? node, string key) =>
        node?.Attributes != null && node.Attributes.TryGetValue(key, out var text) && ValueOf(text) is IConvertible number and not string
            ? number.ToSingle(CultureInfo.InvariantCulture) : null;

    static object ValueOf(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : text;
}
