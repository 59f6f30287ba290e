using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A node of the galaxy with what always stands in it; each child is a node of the same kind.</summary>
public partial class NodeSystem : ICompositedData<long>
{
    readonly List<List<long>> _contentIds = new List<List<long>> { new List<long>() };
    readonly Dictionary<long, NodeSystem> _emptyNodes = new Dictionary<long, NodeSystem>();

    public float Radius { get; set; } = 150;

    public long ID => NodeData.ID;

    public Dictionary<long, NodeSystem> Planets => ChildrenOf(StaticNodeType.Planet);
    public Dictionary<long, NodeSystem> PlayerContainers => ChildrenOf(StaticNodeType.PlayerContainer);
    public Dictionary<long, NodeSystem> CaptureObjects => ChildrenOf(StaticNodeType.CaptureObject);
    public Dictionary<long, NodeSystem> MarauderSpawnPoints => ChildrenOf(StaticNodeType.MarauderSpawnPoint);
    public Dictionary<long, NodeSystem> CelestialObjects => ChildrenOf(StaticNodeType.AllianceContainer);
    public Dictionary<long, NodeSystem> MultiTargetArmadaCentralPieces => ChildrenOf(StaticNodeType.MultiTargetArmadaCentralPiece);
    public Dictionary<long, NodeSystem> WaveDefenseCentralEntity => ChildrenOf(StaticNodeType.WaveDefenseCentralEntity);

    /// <summary>
    /// Planets and player containers. The containers join the planets' own map, and the galaxy map draws them from there.
    /// </summary>
    public Dictionary<long, NodeSystem> AllPlanets
    {
        get
        {
            Dictionary<long, NodeSystem> planets = Planets, containers = PlayerContainers;
            if (planets == _emptyNodes)
                return containers == _emptyNodes ? _emptyNodes : new Dictionary<long, NodeSystem>(containers);
            foreach (KeyValuePair<long, NodeSystem> container in containers)
                planets[container.Key] = container.Value;
            return planets;
        }
    }

    public IList<string> LocalizationCategories { get; } = new[] { "entity" };

    public List<List<long>> ContentIdentifiers
    {
        get
        {
            if (_contentIds[0].Count == 0)
                _contentIds[0].AddRange(AllPlanets.Values.Select(planet => planet?.NodeData?.ParsedAttributes.TranslationId).OfType<long>());
            return _contentIds;
        }
    }

    public TreeNode? FindTreeNode(long id)
    {
        if (id == NodeData.ID)
            return NodeData;
        foreach (var children in new[] { Planets, CaptureObjects, MarauderSpawnPoints, PlayerContainers })
        {
            if (children.TryGetValue(id, out NodeSystem? child))
                return child.NodeData;
        }
        return null;
    }

    Dictionary<long, NodeSystem> ChildrenOf(StaticNodeType type) =>
        StaticChildren != null && StaticChildren.TryGetValue(type, out var children) && children != null ? children : _emptyNodes;
}
