using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>The planets of the system on view.</summary>
public class PlanetDataSystem : SystemContentsDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalPlanetDataSet = null!;

    protected override IVisibleLocationDataSet Shown => _totalPlanetDataSet;

    protected override IReadOnlyCollection<NodeSystem> ContentsOf(NodeSystem system) => system.AllPlanets.Values;

    protected override IVisibleLocationData Describe(TreeNode node, Vector3 place, StaticNodeType type) => new PlanetIconData(node.Address, node, place, type);
}
