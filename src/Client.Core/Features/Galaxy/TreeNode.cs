/*
 * Turns a node of the galaxy map into an address and a typed view of its attributes, both made
 * when first asked for. Setting the attributes refreshes the view if there is one, so callers may
 * hold on to it. The type decides whether the address is that of a star or of something within a
 * system.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A star, or something in its system. What it can do stands in its attributes.</summary>
public partial class TreeNode
{
    public const int SYSTEM = 0;
    public const int SYSTEM_OBJECT = 1;
    public const int PLANETARY_OBJECT = 2;
    public const int DYNAMIC_OBJECT = 3;

    NodeAddress _address = NodeAddress.InvalidAddress;
    Dictionary<string, string>? _attributes;

    TreeNodeAttributes? _parsedAttributes;

    public TreeNodeAttributes ParsedAttributes => _parsedAttributes ??= new TreeNodeAttributes(this);
    public PlanetSlotsConfig.Types.Slot? Coords { get; set; }

    public SlotJSON CurrentCoordsJSON
    {
        set => Coords = value ?? SlotJSON.Zero;
    }

    public Dictionary<string, string>? Attributes
    {
        get => _attributes;
        set
        {
            _attributes = value;
            // Without a view there is nothing to refresh: the first read of ParsedAttributes
            // parses what is set by then.
            _parsedAttributes?.Update();
        }
    }

    /// <summary>Kept from the first time it is asked for.</summary>
    public NodeAddress Address
    {
        get
        {
            if (_address != NodeAddress.InvalidAddress)
                return _address;
            if (IsStarNode())
                return _address = new NodeAddress(ID);
            // Without a parent the address stays invalid and isn't kept, so the next read tries
            // again.
            return ParentID is { } system ? _address = new NodeAddress(system, ID) : _address;
        }
    }

    public bool IsStarNode() => Type == SYSTEM;
    public bool IsSystemNode() => Type == SYSTEM_OBJECT;
    public bool IsPlanetNode() => Type == PLANETARY_OBJECT;
}
